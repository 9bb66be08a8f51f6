/*
 * Renders the buttons and hands each press on: the pills to the trade entry with the tab to open,
 * the others to the alert page and the favourites. The bar has no state of its own: `haveAlert`
 * comes from the page, while the favourite mark and the permission to trade are read through
 * hooks. `Pill` and `IconItem` are its two kinds of button and share its styles.
 */
import { DecidingPressable } from '@kestrelvane/quilmo_trade_ui';
import {
  coloursOf,
  Text,
  type ThemeData,
  TICKER_COLOR_GREEN,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import {
  Image,
  type ImageSourcePropType,
  Pressable,
  type PressableProps,
  StyleSheet,
  View,
} from 'react-native';
import { useOpenAlertPage } from '../../alerts/useOpenAlertPage';
import { Constants } from '../../device/Constants';
import starIcon from '../../images/coin/collect_search.png';
import activeAlertIcon from '../../images/coin/ic_alert_enabled.png';
import alertIcon from '../../images/coin/ic_alert2.png';
import { updateFavoriteSymbol } from '../../markets/updateFavoriteSymbol';
import { AppRouterName, TradeRouterName } from '../../navigation/routeNames';
import { useTradeEnable } from '../../navigation/TradeEnableProvider';
import { useIsFavorite } from '../../store/favoriteSymbolSlice';
import { AutoFitText } from '../../widgets/AutoFitText';
import { useTradeEntry } from './useTradeEntry';

interface BottomViewProps {
  exchange: string;
  base: string;
  quote: string;
  /** Whether the pair has a price alert that hasn't fired yet. */
  haveAlert: boolean;
}

/**
 * The bar at the bottom of the coin screen: create a bot, buy or sell, set a price alert, add to
 * the favourites.
 */
export const BottomView = ({ exchange, base, quote, haveAlert }: BottomViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const openAlerts = useOpenAlertPage();
  // Decides the star's look and also what a press requests: the opposite value, so a pair that is
  // a favourite passes false.
  const isFavourite = useIsFavorite(exchange, base, quote);
  // Checks at the time of the press whether the user is signed in, the exchange is supported and a
  // key exists, and shows a sheet if not. The pills therefore need no disabled state here.
  const openTrade = useTradeEntry({ exchange, base, quote });
  // When false, both pills are left out, and the alert and favourite items share the bar's width
  // by `space-evenly`.
  const canTrade = useTradeEnable();

  return (
    <View style={styles.bar}>
      {canTrade && (
        <>
          <Pill
            text={str('market_create_bot_button')}
            onPress={() => openTrade(TradeRouterName.Bot)}
          />
          <Pill
            text={str('kest_grid_buysell')}
            isGreen
            onPress={() => openTrade(TradeRouterName.Manual)}
          />
        </>
      )}
      <IconItem
        icon={haveAlert ? activeAlertIcon : alertIcon}
        label={str('market_bottom_alert_up')}
        aria-label={haveAlert ? str('my_alerts') : undefined}
        isActive={haveAlert}
        onPress={() => openAlerts(AppRouterName.AddAlert, { symbol: { exchange, base, quote } })}
      />
      <IconItem
        icon={starIcon}
        label={` ${str(isFavourite ? 'starred' : 'symbol_pick')}`}
        role="checkbox"
        aria-checked={isFavourite}
        isActive={isFavourite}
        onPress={() => updateFavoriteSymbol({ exchange, base, quote }, !isFavourite, str)}
      />
    </View>
  );
};

interface PillProps {
  text: string;
  isGreen?: boolean;
  onPress: () => void;
}

/**
 * `flex: 1` lets the two pills divide equally the width that the icon items leave. The green style
 * comes later in the array, so it overrides just the background colour.
 */
const Pill = ({ text, isGreen = false, onPress }: PillProps) => {
  const styles = useStyle(createStyles);
  return (
    <Pressable style={[styles.pill, isGreen && styles.greenPill]} role="button" onPress={onPress}>
      <AutoFitText style={styles.pillText}>{text}</AutoFitText>
    </Pressable>
  );
};

/**
 * The accessibility props that a caller may set; they reach the touchable through the spread in
 * `IconItem`.
 */
interface IconItemProps extends Pick<PressableProps, 'role' | 'aria-label' | 'aria-checked'> {
  icon: ImageSourcePropType;
  label: string;
  /**
   * Changes just the icon's tint; the label keeps its soft colour.
   */
  isActive: boolean;
  onPress: () => void;
}

/**
 * The default role stands before the spread, so a caller's "checkbox" replaces "button". The
 * spread also carries `onPress`. Where `aria-label` is undefined, as for a pair without an alert,
 * screen readers use the visible label.
 */
const IconItem = ({ icon, label, isActive, ...pressable }: IconItemProps) => {
  const styles = useStyle(createStyles);
  // The component depends on the role, so an item whose role changed between renders would be
  // mounted anew. Both items in the bar keep a fixed role.
  const Touchable = pressable.role === 'checkbox' ? DecidingPressable : Pressable;
  return (
    <Touchable style={styles.item} role="button" {...pressable}>
      <Image
        source={icon}
        style={styles.icon}
        tintColor={isActive ? styles.active.color : styles.label.color}
      />
      <Text style={styles.label} numberOfLines={1}>
        {label}
      </Text>
    </Touchable>
  );
};

/**
 * `active` is not applied to a view: `IconItem` reads its colour for the icon's tint, as it does
 * with `label`. The bottom padding adds the device's safe area, so with an inset of 34 it would be
 * 8 + 34 = 42.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-evenly',
      gap: 10,
      paddingTop: 8,
      paddingHorizontal: 16,
      paddingBottom: 8 + Constants.safeBottom,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colours.line,
      backgroundColor: colours.page,
    },
    pill: {
      flex: 1,
      height: 40,
      paddingHorizontal: 8,
      borderRadius: 20,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colours.brand,
    },
    greenPill: { backgroundColor: TICKER_COLOR_GREEN },
    pillText: { fontSize: 13, fontWeight: Constants.bold, color: colours.onBrand },
    item: { minWidth: 48, height: 44, alignItems: 'center', justifyContent: 'center' },
    icon: { width: 22, height: 22 },
    label: { marginTop: 2, fontSize: 11, lineHeight: 14, color: colours.textSoft },
    active: { color: colours.star },
  });
};
