/*
 * Shows how a coin's inflow and outflow of a day divide among order sizes: as a ring, as bars and
 * as two sums. Both sides first become lists of parts with a number and a colour, and all three
 * displays read these lists, so they agree on values and colours. Amounts stay in their original
 * unit until they are formatted, since shares and bar heights do not depend on the currency.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { formatPercent, fractionOf, SafeDecimal } from '@kestrelvane/trade_lib';
import { Text, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import type { AppMessageId } from '../../messages/en';
import I18nWrapper from '../../messages/I18nWrapper';
import { AutoFitText } from '../../widgets/AutoFitText';
import { DistributionDonut } from '../../widgets/donut/DistributionDonut';
import { useFlowColours } from './flowColours';
import { createFlowStyles } from './flowStyles';
import type { MoneyPieData, OrderSize } from './moneyFlowData';

const LARGEST_FIRST: readonly OrderSize[] = ['big', 'normal', 'small'];
/**
 * Fits the columns' height of 90: the amount takes 13, the bar's margins 15 and the highest bar
 * 47, which leaves 15 for the name.
 */
const MAX_BAR_HEIGHT = 47;

const nameIds: Readonly<Record<OrderSize, AppMessageId>> = {
  big: 'capital_flow_distribution_big',
  normal: 'capital_flow_distribution_normal',
  small: 'capital_flow_distribution_small',
};

interface Part {
  key: string;
  size: OrderSize;
  value: number;
  color: string;
}

export const MoneyDistributionView = ({ moneyPieData }: { moneyPieData: MoneyPieData }) => {
  const str = useStr();
  const styles = useStyle(createFlowStyles);
  const colours = useFlowColours();
  const { exchangeRate, currency } = useExchangeRate();
  const { total, bids, asks } = moneyPieData;

  // An amount that is missing or not a number becomes 0, so it cannot spoil the maximum or the
  // sums. The side is part of the key because the parts of both sides end up next to each other in
  // the ring and among the bars.
  const parts = (side: 'inflow' | 'outflow', amounts: MoneyPieData['bids']): Part[] =>
    LARGEST_FIRST.map((size) => ({
      key: `${side}-${size}`,
      size,
      value: Number(amounts[size]) || 0,
      color: colours[side][size],
    }));
  const inflow = parts('inflow', bids);
  const outflow = parts('outflow', asks);
  // Taken over both sides, so that inflow and outflow bars can be compared. If the largest is 200,
  // a value of 50 gets a bar of 11.75. If all are 0, the column sets the height to 0 instead of
  // dividing by zero.
  const largest = Math.max(...[...inflow, ...outflow].map(({ value }) => value));
  const inCurrency = (value: number | SafeDecimal) =>
    I18nWrapper.number2ShortString(SafeDecimal.mul(value, exchangeRate));

  const column = ({ key, size, value, color }: Part) => (
    <View key={key} style={own.column}>
      <AutoFitText style={[own.amount, { color }]}>{inCurrency(value)}</AutoFitText>
      <View
        style={[
          own.bar,
          { height: largest > 0 ? (value / largest) * MAX_BAR_HEIGHT : 0, backgroundColor: color },
        ]}
      />
      <AutoFitText style={styles.text}>{str(nameIds[size])}</AutoFitText>
    </View>
  );
  const sum = (titleId: AppMessageId, side: readonly Part[]) => (
    <Text style={styles.text}>
      {`${str(titleId)}:${inCurrency(SafeDecimal.sum(0, ...side.map(({ value }) => value)))} ${currency}`}
    </Text>
  );

  // The ring runs through the outflow from big to small, then the inflow from small to big, so
  // each side stays in one piece and equal sizes meet where the sides touch. `reverse` works on a
  // copy, because the bars below need `inflow` with the largest first.
  return (
    <View>
      <Text style={styles.title} role="heading">
        {`${str('marker_capital_flow_distribution')}(${str('cmc_24h')})`}
      </Text>
      <DistributionDonut
        slices={[...outflow, ...[...inflow].reverse()].map((part) => ({
          ...part,
          text: formatPercent(fractionOf(part.value, total)),
        }))}
        height={Constants.screenWidth / 2}
        holePercent={56}
      />
      <View style={own.columns}>
        {inflow.map(column)}
        <View style={own.gap} />
        {outflow.map(column)}
      </View>
      <View style={own.sums}>
        {sum('coin_money_list_title_inflow', inflow)}
        {sum('coin_money_list_title_outflow', outflow)}
      </View>
    </View>
  );
};

const own = StyleSheet.create({
  columns: { height: 90, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'flex-end' },
  column: { flex: 1, alignItems: 'center' },
  gap: { width: 27 },
  amount: { fontSize: 11, lineHeight: 13 },
  bar: { width: 22, marginTop: 6, marginBottom: 9 },
  sums: {
    paddingHorizontal: 16,
    paddingVertical: 12,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
});
