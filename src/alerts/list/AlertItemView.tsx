/*
 * Shows one price alert and offers the action that fits its status. What the row displays is
 * derived from `item`, while the local `deleted` state follows a deletion from the tap to the
 * answer. After a success or a lost answer the row stays marked, and after a failure it becomes
 * normal again. The row doesn't remove itself: it calls `keepRows` to put off the parent's next
 * fetch, and disappears when the parent's list no longer contains it.
 */
import {
  DecidingPressable,
  shieldTaps,
  toast,
  toastAnswerLost,
} from '@kestrelvane/quilmo_trade_ui';
import { isAnswerLost } from '@kestrelvane/trade_lib';
import { useLatest } from '@kestrelvane/trade_processors';
import {
  coloursOf,
  Text,
  type ThemeData,
  useDateFormatter,
  useStn,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { memo, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import reopenIcon from '../../images/icon/ic_alert_reopen.png';
import deleteIcon from '../../images/icon/ic_delete.png';
import { openCoinMarketPage } from '../../markets/openCoinMarketPage';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { AppRouterName } from '../../navigation/routeNames';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import { isPageEnlarged } from '../../widgets/isPageEnlarged';
import { alertPriceText } from '../alertPriceText';
import { AlertDirection, AlertService, AlertStatus, type PriceAlert } from '../alertService';

interface AlertItemViewProps {
  item: PriceAlert;
  /** Keeps all rows of the list in their places for a while, and fetches them again then. */
  keepRows?: () => void;
}

/**
 * The row of an alert. A tap opens its pair; the button deletes a pending alert or sets a sent one
 * again. A deleted alert stays, pale and without its button, until the list has been fetched again.
 */
export const AlertItemView = memo(({ item, keepRows }: AlertItemViewProps) => {
  const str = useStr();
  const stn = useStn();
  const dates = useDateFormatter();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // The answer to a deletion may arrive after the list has passed a new object for the same alert.
  // `markDeleted` needs that newer object, because `isDeleted` compares by identity.
  const latestItem = useLatest(item);
  // `'running'` marks the row whatever object `item` is, as long as the request is under way. An
  // alert object marks it only while `item` is that very object, and undefined means that the row
  // is normal.
  const [deleted, setDeleted] = useState<PriceAlert | 'running'>();
  // A list without the deletion contains the alert again, as another object.
  const isDeleted = deleted === 'running' || deleted === item;
  // `create_time` counts seconds and may be missing. The formatter gets it times 1000, so
  // 1,700,000,000 becomes 1,700,000,000,000 milliseconds; without a time, the line stays empty but
  // keeps its place.
  const { id, exchange, base, quote, direction, create_time: createTime } = item;
  const { baseIcon, baseName, exchangeDisplay } = parseSymbolInfo(item);
  // Only `sent` switches the row to its pale look and the button for setting the alert again. An
  // alert with the status `repeat` is treated like a pending one and can be deleted.
  const isSent = item.status === AlertStatus.sent;
  const isUp = direction === AlertDirection.up;
  const directionStyle = isUp ? styles.up : styles.down;
  const directionText = str(isUp ? 'above' : 'below');
  const target = `${alertPriceText(stn, item)} ${quote}`;
  const pair = `${baseName} / ${quote}, ${exchangeDisplay}`;
  // Names the pair, the direction and the price, because the buttons of several rows would
  // otherwise sound the same to a screen reader.
  const deleteLabel = `${str('grid_detail_delete')}: ${pair}, ${directionText} ${target}`;

  // Marks the row before the request starts. This takes the button away, so a second tap can't
  // send the same deletion again while the first one is running.
  const remove = () => {
    // `isPriceAlert` doesn't check the id, so an entry may come without one. A missing, empty or
    // zero id ends here, and the row stays as it is.
    if (!id) return;
    setDeleted('running');
    keepRows?.();
    const markDeleted = () => {
      setDeleted(latestItem.current);
      // Starts the wait anew, so that the rows hold still for the full time after the answer, too.
      // With a wait of 3 seconds and an answer 2 seconds after the tap, the list is fetched 5
      // seconds after the tap instead of 3.
      keepRows?.();
    };
    AlertService.deleteAlert(id).subscribe({
      next: () => {
        toast(str('delete_success'));
        markDeleted();
      },
      error: (failure: unknown) => {
        // Without an answer, it is open whether the alert still exists. The row counts as deleted
        // until the next fetch decides: if the alert is still listed, it arrives as a new object
        // and the row becomes normal again.
        if (isAnswerLost(failure)) {
          toastAnswerLost(str('delete_alert_answer_lost'));
          markDeleted();
          return;
        }
        // Ignores quick further taps on the button, which appears again.
        shieldTaps();
        // Brings the button back for another try. The wait that began with the tap isn't
        // cancelled, so the list is fetched again after a failure as well.
        setDeleted(undefined);
        toast(str('delete_failed'));
      },
    });
  };
  // Hands the whole alert to the form as its `symbol`. Nothing is sent to the service from here.
  const reopen = () => navigation.navigate(AppRouterName.AddAlert, { symbol: item });

  return (
    <View style={[styles.row, isDeleted && styles.faded]}>
      <Pressable
        style={styles.pair}
        role="button"
        onPress={() => openCoinMarketPage(navigation, base, quote, exchange).catch(() => {})}
      >
        {!isPageEnlarged && (
          <View style={isSent && styles.faded}>
            <IconCoinMarket target={baseIcon} size={28} />
          </View>
        )}
        <View style={styles.names}>
          <Text style={[styles.base, isSent && styles.sent]} numberOfLines={1}>
            {baseName}
            <Text style={styles.quote}>{` / ${quote}`}</Text>
          </Text>
          <Text style={styles.detail} numberOfLines={1}>
            {exchangeDisplay}
          </Text>
        </View>
        <View style={styles.target}>
          <Text
            style={[styles.price, isSent && styles.sent]}
            numberOfLines={1}
            adjustsFontSizeToFit
          >
            <Text style={isSent ? styles.sent : directionStyle}>{directionText}</Text>
            {` ${target}`}
          </Text>
          <Text style={styles.detail} numberOfLines={1} adjustsFontSizeToFit>
            {createTime ? dates.year_minute(createTime * 1000) : ''}
          </Text>
        </View>
      </Pressable>
      {isDeleted ? (
        <View
          style={styles.action}
          onStartShouldSetResponder={() => {
            // An impatient user goes on pressing, and must not hit another alert.
            keepRows?.();
            // Declines the touch: this view only needs to notice it in order to prolong the wait,
            // and has no press to handle.
            return false;
          }}
        />
      ) : (
        <DecidingPressable
          style={styles.action}
          role="button"
          aria-label={isSent ? str('set_alert') : deleteLabel}
          onPress={isSent ? reopen : remove}
        >
          <Image
            source={isSent ? reopenIcon : deleteIcon}
            style={styles.icon}
            tintColor={styles.detail.color}
          />
        </DecidingPressable>
      )}
    </View>
  );
});

/**
 * The button and the empty view that replaces it share `action`, so the other columns keep their
 * widths when the button goes. `target` may shrink and `names` keeps at least 50, which leaves
 * some of the pair visible beside a long price.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    row: {
      height: 60,
      flexDirection: 'row',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colours.line,
    },
    pair: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: 16 },
    faded: { opacity: 0.4 },
    names: { flex: 1, minWidth: 50, marginLeft: 8 },
    base: { fontSize: 15, lineHeight: 20, fontWeight: Constants.bold, color: colours.text },
    quote: { fontSize: 11, fontWeight: 'normal', color: colours.textSoft },
    detail: { fontSize: 11, lineHeight: 16, color: colours.textSoft },
    target: { flexShrink: 1, alignItems: 'flex-end', marginLeft: 8 },
    price: { fontSize: 13, lineHeight: 20, color: colours.text },
    up: { color: colours.rise },
    down: { color: colours.fall },
    sent: { color: colours.textFaint },
    action: { width: 48, alignItems: 'center', justifyContent: 'center' },
    icon: { width: 16, height: 16 },
  });
};
