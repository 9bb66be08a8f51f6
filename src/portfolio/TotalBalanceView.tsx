/*
 * Shows the total balance on the left and today's change, as an amount and a percentage, on the
 * right. The parent owns the balances and the `hideBalance` flag; the eye button only asks it to
 * flip the flag. `todayChange` compares the current balance with that of midnight, and its result
 * decides the right column's figures, their colour and whether the share button appears. Figures
 * pass through `hideable` last, so hiding them overrides whatever they would show.
 */
import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { ShareType } from '../device/shareKinds';
import closedEye from '../images/ic_eye_close.png';
import openEye from '../images/ic_eye_open.png';
import shareIcon from '../images/icon/ic_share.png';
import { HIDDEN_FIGURE } from '../keys/balances/useWorthText';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';
import { AutoFitText } from '../widgets/AutoFitText';
import type { AccountBalancePoint, CurrentBalance } from './portfolioRecords';
import { todayChange } from './totalBalanceFigures';
import { useDollarText } from './useDollarText';

interface TotalBalanceProps {
  currentBalance: CurrentBalance;
  todayInitBalance: AccountBalancePoint | undefined;
  hideBalance: boolean;
  setHideBalance: (hidden: boolean) => void;
}

const shareProfit = (profitPercent: number) => {
  // A navigation ref can navigate only once its container is ready. Until then a press does
  // nothing.
  if (!navigationRef.isReady()) return;
  navigationRef.navigate(AppRouterName.Share, {
    type: ShareType.profit,
    base: '',
    profitPercent,
    reportKey: 'share_portfilo_show',
  });
};

/**
 * `memo` compares props by reference, so a new `currentBalance` object or `setHideBalance`
 * function renders the view again even if its content is the same.
 */
export const TotalBalanceView = memo((props: TotalBalanceProps) => {
  const { currentBalance, todayInitBalance, hideBalance, setHideBalance } = props;
  const str = useStr();
  const styles = useStyle(createStyles);
  const text = useDollarText();
  const { total, balances, hasLateKey } = currentBalance;
  const today = todayChange(currentBalance, todayInitBalance);
  // The leading space belongs to the notice, so the title has no trailing space when no key is
  // late. The balance stays visible beside the notice.
  const notice = hasLateKey ? ` (${str('network_error')})` : '';
  // Hidden figures get no colour, since red or green would still reveal a loss or a profit. A
  // change of exactly 0 counts as a rise. Without a result the value is falsy, which React Native
  // ignores in a style array, so the base text colour remains.
  const changeColour = !hideBalance && today && (today.percent < 0 ? styles.fall : styles.rise);
  // The change stays empty until the first key has answered.
  const unknownChange = balances.length > 0 ? '-' : '';
  // Replaces placeholders as well: while hidden, an unknown total shows `HIDDEN_FIGURE` instead of
  // "-", and an empty percentage shows it too.
  const hideable = (figure: string) => (hideBalance ? HIDDEN_FIGURE : figure);

  return (
    <View style={styles.row}>
      <View style={styles.total}>
        <View style={styles.titleRow}>
          <AutoFitText style={[styles.title, hasLateKey && styles.warning]}>
            {`${str('aipcard_total_balance')} ${text.currency}${notice}`}
          </AutoFitText>
          <Pressable
            hitSlop={15}
            role="switch"
            aria-label={str('aipcard_total_balance')}
            aria-checked={!hideBalance}
            onPress={() => setHideBalance(!hideBalance)}
          >
            <Image style={styles.eye} source={hideBalance ? closedEye : openEye} />
          </Pressable>
        </View>
        <Text style={styles.totalText} numberOfLines={1} adjustsFontSizeToFit>
          {hideable(total === undefined ? '-' : text.amount(total))}
        </Text>
      </View>
      <View style={styles.today}>
        <View style={styles.titleRow}>
          <AutoFitText style={styles.title}>{str('asset_account_balance_change')}</AutoFitText>
          {today && (
            <Pressable
              hitSlop={15}
              role="button"
              aria-label={str('grid_order_share')}
              onPress={() => shareProfit(today.percent)}
            >
              <Image style={styles.share} source={shareIcon} tintColor="#6E727D" />
            </Pressable>
          )}
        </View>
        <Text style={[styles.change, changeColour]} numberOfLines={1}>
          {hideable(today ? text.change(today.change) : unknownChange)}
        </Text>
        <Text style={[styles.percent, changeColour]} numberOfLines={1}>
          {hideable(today ? NumberCommonUtils.toPercent(today.percent) : '')}
        </Text>
      </View>
    </View>
  );
});

/**
 * Defined outside the component, so `useStyle` receives the same function on each render. The
 * total's column may shrink and today's takes at most half the width, which keeps both in one row.
 * `rise` and `fall` hold only a colour, because they follow `change` or `percent` in the style
 * arrays and override theirs.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    row: { minHeight: 50, flexDirection: 'row', justifyContent: 'space-between' },
    total: { flexShrink: 1, marginRight: 16 },
    today: { maxWidth: '50%', alignItems: 'flex-end' },
    // `zIndex` raises the buttons of this row above the figures below, which overlap the buttons'
    // touch areas.
    titleRow: { zIndex: 1, flexDirection: 'row', alignItems: 'center' },
    title: { flexShrink: 1, fontSize: 12, lineHeight: 16, color: colours.textFaint },
    warning: { color: colours.warning },
    eye: { width: 16, height: 16, marginLeft: 4 },
    share: { width: 14, height: 14, marginLeft: 4 },
    totalText: {
      fontSize: 24,
      lineHeight: 32,
      fontWeight: Constants.bold_600,
      color: colours.text,
    },
    change: { fontSize: 14, lineHeight: 18, color: colours.text },
    percent: { fontSize: 11, lineHeight: 15, color: colours.text },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
  });
};
