/*
 * Shows the fixed parameters of a grid bot: its attitude and earned coin on the first line, and
 * its figures in three columns below. Each figure is a message id with a value already formatted
 * as text, so one `cell` function draws them all. Which figures appear depends on whether the
 * order carries an infinity grid record. The profit per grid of other bots is calculated here from
 * the range, the number of grids and the maker fee.
 */
import {
  decimalText,
  type ExchangeOrder,
  ExchangeOrderType,
  type FeeRates,
  formatPercent,
  GRID_TREND,
  GRID_TYPE,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';
import { GridTradingUtils, profitPerGridText } from '@kestrelvane/trade_processors';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import type { DetailSymbol } from '../DetailSymbol';
import { formatFigure } from '../formatFigure';
import type { ProOrderDetail } from '../parseProOrder';

interface ParamCardProps {
  order: ExchangeOrder;
  detail: ProOrderDetail;
  symbolInfo?: DetailSymbol;
  feeRate?: FeeRates;
  /** The bot's trigger price. For bots without one, the price at which the bot began. */
  startPrice: number;
}

/**
 * The id must be unique within its column, because `cell` also uses it as the React key.
 */
type Figure = [titleId: string, value: string];

const { effectiveDecimal } = NumberCommonUtils;

/**
 * Calls another hook, so it has to run on every render. The component therefore calls it for
 * infinity grids too, although their columns show the recorded rate instead.
 */
const usePerGridText = (detail: ProOrderDetail, feeRate?: FeeRates): string => {
  const { orderType, high, low, number } = detail;
  // The oldest type of grid is always arithmetic, but its records don't say so.
  const defaultType =
    orderType === ExchangeOrderType.grid ? GRID_TYPE.arithmetic : GRID_TYPE.geometric;
  // A type in the record wins over the default. Without one, an order of type `grid` counts as
  // arithmetic and every other type as geometric.
  const gridType = detail.gridType ?? defaultType;
  const fee = feeRate ? feeRate.makerFeeRate : '';
  // Uses the same function as the creation form, so that both show the same profit per grid.
  const profits = GridTradingUtils.useProfitPerGrid(gridType, high, low, number, fee);
  // An empty result, for which there is no profit to show, becomes "--".
  return profitPerGridText(profits, ' - ') || '--';
};

export const ParamCard = ({ order, detail, symbolInfo, feeRate, startPrice }: ParamCardProps) => {
  const $st = useStr();
  const { surface, text, textSoft } = useColours();
  const perGridText = usePerGridText(detail, feeRate);
  const { base, baseDisplay, quote, exchangeIGOrder: infinityGrid } = order;
  // Any trend other than short, including a missing one, counts as bullish. The message id then
  // becomes `fluctuant_and_then_bullish`.
  const attitude = detail.trend === GRID_TREND.short ? 'bearish' : 'bullish';

  // The outer list holds columns, not rows. An infinity grid gets three columns with one figure
  // each and no upper price; other bots get three columns with two figures each, so "high" stands
  // above "number of grids".
  const columns: Figure[][] = infinityGrid
    ? [
        [['grid_order_low', decimalText(detail.low)]],
        [['trade_profit_per_grid', formatPercent(infinityGrid.rate)]],
        [
          [
            'grid_invest_pure',
            effectiveDecimal(infinityGrid.totalInvest, symbolInfo?.precision ?? 4),
          ],
        ],
      ]
    : [
        [
          ['grid_order_high', decimalText(detail.high)],
          ['gird_row_count', String(detail.number ?? '')],
        ],
        [
          ['grid_order_low', decimalText(detail.low)],
          // The amount that each grid trades is unknown until the bot starts at its trigger price.
          ['grid_value', detail.amount ? formatFigure(detail.amount, symbolInfo?.amount) : '--'],
        ],
        [
          ['grid_param_init_price', formatFigure(startPrice, symbolInfo?.precision)],
          ['trade_profit_per_grid', perGridText],
        ],
      ];

  // `isAtEnd` aligns both the title and the value to the right, for the last item of a line.
  const cell = ([titleId, value]: Figure, isAtEnd = false) => (
    <View key={titleId} style={isAtEnd && styles.atEnd}>
      <PText style={[styles.title, { color: textSoft }]}>{$st(titleId)}</PText>
      <PText style={[styles.value, isAtEnd && styles.endText, { color: text }]}>{value}</PText>
    </View>
  );
  // With three columns, the one at index 2 is aligned to the card's right edge, under the earned
  // coin on the line above.
  return (
    <View style={[styles.card, { backgroundColor: surface }]}>
      <View style={styles.line}>
        <View style={styles.column}>
          {cell(['grid_param_attitude', `${baseDisplay} ${$st(`fluctuant_and_then_${attitude}`)}`])}
        </View>
        {cell(['grid_param_invest_earn', detail.earnCoin === base ? baseDisplay : quote], true)}
      </View>
      <View style={styles.line}>
        {columns.map((figures, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the columns never move
          <View key={index} style={styles.column}>
            {figures.map((figure) => cell(figure, index === columns.length - 1))}
          </View>
        ))}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  card: { marginBottom: 12, padding: 14, borderRadius: 12, gap: 18 },
  line: { flexDirection: 'row', gap: 8 },
  column: { flex: 1, gap: 14 },
  atEnd: { alignItems: 'flex-end' },
  title: { fontSize: 11, lineHeight: 15 },
  value: { marginTop: 3, fontSize: 14, lineHeight: 19, fontWeight: Constants.bold },
  endText: { textAlign: 'right' },
});
