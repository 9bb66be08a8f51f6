/*
 * Draws the daily net flows as bars above and below a common zero line, with the week's total as
 * text. The bar heights and the position of the zero line come from `flowBars`; this component
 * only turns them into paddings and labels. Amounts remain decimals until they are converted and
 * formatted.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import {
  coloursOf,
  Text,
  type ThemeData,
  useDateFormatter,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import I18nWrapper from '../../messages/I18nWrapper';
import { AutoFitText } from '../../widgets/AutoFitText';
import { dateOfDay } from '../dateOfDay';
import { BAND_HEIGHT, type FlowBar, flowBars } from './flowBars';
import { createFlowStyles } from './flowStyles';
import type { DailyMoneyFlow } from './moneyFlowData';

/** Space for the label above the highest bar. */
const LABEL_SPACE = 15;

/** The coin's net inflow (purchases minus sales) of a week, with a bar for each day. */
export const MoneyFlowBar = ({ moneyFlow7d }: { moneyFlow7d: readonly DailyMoneyFlow[] }) => {
  const str = useStr();
  const dates = useDateFormatter();
  const styles = useStyle(createFlowStyles);
  const own = useStyle(createStyles);
  const { exchangeRate, currency } = useExchangeRate();
  // Computed again only when the caller passes another array, so an array changed in place would
  // go unnoticed.
  const { bars, total, zero } = useMemo(() => flowBars(moneyFlow7d), [moneyFlow7d]);
  const inCurrency = (value: FlowBar['net']) =>
    I18nWrapper.number2ShortString(value.mul(exchangeRate));

  const column = ({ t, net, height }: FlowBar) => {
    // A net flow of exactly 0 is laid out and coloured as an outflow.
    const isInflow = net.greaterThan(0);
    const value = (
      <AutoFitText style={[own.label, isInflow ? own.inflow : own.outflow]}>
        {inCurrency(net)}
      </AutoFitText>
    );
    const day = (
      <AutoFitText style={own.label}>{dates.month_day(dateOfDay(t).getTime())}</AutoFitText>
    );
    const bar = <View style={[own.bar, isInflow ? own.inflowBar : own.outflowBar, { height }]} />;
    // Places the bar at the zero line by padding alone, since the label above it takes up space
    // too. If that line lies 40 below the band's top, an inflow of height 30 gets a padding of 10;
    // its label adds 11 + 4, and the bar runs from 25 to 55. An outflow gets 42, its day label 11
    // and the bar's margin 2, so the bar starts at 55. The line is drawn at 40 + 15 = 55.
    return (
      <View
        key={t}
        style={[own.column, { paddingTop: BAND_HEIGHT - zero + (isInflow ? -height : 2) }]}
      >
        {isInflow ? value : day}
        {bar}
        {isInflow ? day : value}
      </View>
    );
  };

  return (
    <View>
      <Text style={styles.title} role="heading">
        {`${str('coin_money_trend')}(${str('cmc_7d')})`}
      </Text>
      <Text style={[styles.text, own.total]}>
        {`${str('marker_capital_flow_total')}: ${inCurrency(total)} ${currency}`}
      </Text>
      <View style={own.columns}>
        {bars.map(column)}
        <View style={[own.zero, { top: BAND_HEIGHT - zero + LABEL_SPACE }]} />
      </View>
    </View>
  );
};

/**
 * The label's line height and the margins of `inflow` and `outflowBar` enter the padding of the
 * columns and `LABEL_SPACE`. If one changes, the others must follow, or the bars leave the zero
 * line.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    total: { paddingHorizontal: 16, marginBottom: 8 },
    columns: {
      height: BAND_HEIGHT + 2 * LABEL_SPACE + 6,
      marginHorizontal: 8,
      flexDirection: 'row',
    },
    column: { flex: 1, alignItems: 'center' },
    label: { fontSize: 10, lineHeight: 11, color: colours.textSoft },
    inflow: { marginBottom: 4, color: colours.rise },
    outflow: { marginTop: 4, color: colours.fall },
    bar: { alignSelf: 'stretch', marginHorizontal: 10 },
    inflowBar: { marginBottom: 2, backgroundColor: colours.rise },
    outflowBar: { marginTop: 2, backgroundColor: colours.fall },
    zero: {
      position: 'absolute',
      left: 0,
      right: 0,
      height: StyleSheet.hairlineWidth,
      backgroundColor: colours.edge,
    },
  });
};
