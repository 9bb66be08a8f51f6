/*
 * Shows the holding of a coin on one exchange in four cells: profit of the day, value, percentage
 * of all assets, and amount. `holdingOf` adds up the balances of the keys, and `dailyProfitOf`
 * compares the sum with the price at the start of the day. Both calculate in US dollars, and the
 * exchange rate is applied only when a figure becomes text.
 */
import { LoadingView, useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { NumberCommonUtils, unsignedPercent } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStn, useStr, useStyle } from '@kestrelvane/ui_base';
import { type ReactNode, useMemo } from 'react';
import { Image, Pressable, StyleSheet, type TextStyle, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { ShareType } from '../../device/shareKinds';
import shareIcon from '../../images/icon/ic_share.png';
import { isBalanceOld, type KeyBalance } from '../../keys/balances/keyBalances';
import { navigationRef } from '../../navigation/navigationRef';
import { AppRouterName } from '../../navigation/routeNames';
import { AutoFitText } from '../../widgets/AutoFitText';
import { dailyProfitOf, holdingOf } from './holding';
import { TradeTitle } from './TradeTitle';

interface ExchangeHoldViewProps {
  exchange: string;
  base: string;
  keyBalances: readonly KeyBalance[];
  /** The coin's price at the start of the day, in US dollars; 0 while unknown. */
  todayInitPrice: number;
}

export const ExchangeHoldView = ({
  exchange,
  base,
  keyBalances,
  todayInitPrice,
}: ExchangeHoldViewProps) => {
  const str = useStr();
  const stn = useStn();
  const styles = useStyle(createStyles);
  const { currency, exchangeRate } = useExchangeRate();
  const holding = useMemo(
    () => holdingOf(keyBalances, exchange, base),
    [keyBalances, exchange, base],
  );
  const title = <TradeTitle title={str('trade_hold_title')} />;
  // A sum that lacks a key would look like a real but smaller holding, so nothing is shown until
  // each key has a balance or is no longer loading.
  if (!holding) {
    return (
      <View>
        {title}
        <LoadingView style={styles.loading} />
      </View>
    );
  }

  // An old balance matters only if its key holds this coin, so each key is summed on its own. An
  // old key of another exchange gives an amount of 0 and is ignored. The comparison with `false`
  // also leaves out an undefined holding.
  const isOld = keyBalances.some(
    (key) => isBalanceOld(key) && holdingOf([key], exchange, base)?.amount.isZero() === false,
  );
  // The value rests on the prices stored with the balances, so an old balance would not give the
  // profit up to now.
  const daily = isOld ? undefined : dailyProfitOf(holding, todayInitPrice);
  const share = () => {
    // The ref can't navigate before the navigator has mounted, hence the second check.
    if (!daily || !navigationRef.isReady()) return;
    navigationRef.navigate(AppRouterName.Share, {
      type: ShareType.profit,
      base,
      profitPercent: daily.percent.toNumber(),
      reportKey: 'share_marketcoin_show',
    });
  };
  // An unknown profit shows "-" and an empty holding "0". Otherwise only the amount is converted:
  // 20 dollars on a starting value of 200, at a rate of 2, becomes 40 with 10 percent.
  const profitText = () => {
    if (!daily) return '-';
    if (holding.amount.isZero()) return '0';
    const percent = NumberCommonUtils.toPercent(daily.percent);
    return `${stn(daily.profit.mul(exchangeRate))}(${percent})`;
  };
  // Leaves the colour neutral in the same two cases in which `profitText` returns "-" or "0", so
  // the two functions have to change together.
  const profitStyle = () => {
    if (!daily || holding.amount.isZero()) return undefined;
    return daily.profit.lessThan(0) ? styles.fall : styles.rise;
  };

  // Called as a plain function. As a component defined in here it would be a new type on each
  // render, and React would mount its content anew each time.
  const cell = (name: string, value: string, valueStyle?: TextStyle, action?: ReactNode) => (
    <View style={styles.cell}>
      <Text style={styles.name}>{name}</Text>
      <View style={styles.valueRow}>
        <AutoFitText style={[styles.value, valueStyle]}>{value}</AutoFitText>
        {action}
      </View>
    </View>
  );

  // Sharing is offered only for a known percentage other than 0. The `hitSlop` of 14 on each side
  // makes the 14-point icon a target of 42 points.
  return (
    <View>
      {title}
      <View style={styles.cells}>
        {cell(
          `${str('trade_hold_profit')} ${currency}`,
          profitText(),
          profitStyle(),
          daily && !daily.percent.isZero() && (
            <Pressable
              role="button"
              aria-label={str('grid_order_share')}
              hitSlop={14}
              onPress={share}
            >
              <Image source={shareIcon} style={styles.icon} tintColor={styles.name.color} />
            </Pressable>
          ),
        )}
        {cell(`${str('trade_hold_value')} ${currency}`, stn(holding.value.mul(exchangeRate)))}
        {cell(str('trade_hold_percent'), unsignedPercent(holding.percent))}
        {cell(`${str('trade_hold_amount')} ${base}`, stn(holding.amount))}
      </View>
    </View>
  );
};

/**
 * Cells of half the width wrap, so the four of them form two rows of two.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    loading: { height: 100 },
    cells: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 16 },
    cell: { width: '50%', paddingVertical: 6 },
    name: { fontSize: 11, lineHeight: 16, color: colours.textSoft },
    valueRow: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    value: { flexShrink: 1, fontSize: 15, fontWeight: Constants.bold, color: colours.text },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
    icon: { width: 14, height: 14 },
  });
};
