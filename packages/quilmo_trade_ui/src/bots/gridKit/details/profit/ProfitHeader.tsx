/*
 * Shows six cells in two rows: the investment, the profits and the fee rate of an old kind of
 * grid. The figures come from the parsed record, while the fee rate and the action that changes it
 * come from `useEditableFeeRate`. Figures that depend on the price of the coins stay unknown until
 * `isPriced` is true; the others are shown at once.
 */
import {
  ExchangeID,
  type ExchangeOrder,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
  unsignedPercent,
} from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import adjust from '../../../../resource/images/profit_adjust.png';
import { evenAnnualPercent } from '../../../card/annualizedReturn';
import { UNKNOWN_FIGURE } from '../../../card/cardPriced';
import { exactFigure } from '../../../card/exactFigure';
import { type ProOrderDetail, parseProOrder } from '../parseProOrder';
import { percentOfRate } from './feeRate';
import { useEditableFeeRate } from './useEditableFeeRate';

interface ProfitHeaderProps {
  quote: string;
  gridOrderInfo: ExchangeOrder;
  /** Whether the price is known at which the bot's coins are valued. */
  isPriced: boolean;
  dataProviderApi?: TradeAPIImpl;
}

/**
 * These functions are called without their object, so they must not rely on `this`.
 */
const { getFormatValueString, formatterDecimalToStr, toNormalPrice } = NumberCommonUtils;

/**
 * Invisible characters that allow and forbid a line break. In a narrow column, a profit may wrap
 * only before its percentage.
 */
const MAY_BREAK = '\u200B';
const NO_BREAK = '\u2060';

/** The grid profit of a year in per cent, if the bot went on earning as much as until now. */
export const annualizedReturn = (
  { timestamp, closedTimestamp, gridProfitPercent }: ProOrderDetail,
  now: number,
): SafeDecimal =>
  evenAnnualPercent(gridProfitPercent, timestamp && (closedTimestamp || now) - timestamp);

/** Cuts a profit to the same decimals as the bot's card does. */
const signed = (value: number): string =>
  `${value >= 0 ? '+' : ''}${toNormalPrice(exactFigure(value))}`;

interface Cell {
  /**
   * Also the React key, so it must be unique within its row.
   */
  title: string;
  value: string;
  colour?: string;
  /**
   * Makes the cell a button. Without it, the cell is disabled and has no role.
   */
  onPress?: () => void;
  /** Adds a picture of this colour to the title. */
  iconColour?: string;
}

/**
 * The profits of one of the two oldest kinds of grid, and the fee rate that they are calculated
 * with.
 */
export const ProfitHeader = ({
  quote,
  gridOrderInfo: order,
  isPriced,
  dataProviderApi,
}: ProfitHeaderProps) => {
  const $st = useStr();
  const { surface, text, textSoft, rise, fall, brand } = useColours();
  const { feeRate, isAutomatic, changeFee } = useEditableFeeRate(order, dataProviderApi);
  const detail = parseProOrder(order);
  // Comes after all the hooks, because React needs the same hooks to run in each render, with or
  // without a detail.
  if (!detail) return null;

  // Zero counts as a rise, in line with `signed`, which puts a plus before it.
  const colourOf = (value: number | SafeDecimal) =>
    new SafeDecimal(value).isNegative() ? fall : rise;
  // A profit of 5.1 at 1.02 per cent reads `+5.1(1.02%)`. The line may break before the opening
  // bracket, but the closing one can't be separated from the percentage. The amount alone carries
  // the sign.
  const withPercent = (value: number, percent: number) =>
    `${signed(value)}${MAY_BREAK}(${unsignedPercent(exactFigure(percent))}${NO_BREAK})`;
  const { unrealizedProfit = 0, gridProfit, totalProfit } = detail;
  // For a closed bot the period ends at its closing time, so the figure no longer changes with the
  // clock.
  const yearly = annualizedReturn(detail, Date.now());

  const invested: Cell = {
    title: $st('grid_invest_pure'),
    value: `${getFormatValueString(detail.totalInvest, 4)} ${quote}`,
  };
  const earned: Cell = {
    title: $st('grid_profit_pure'),
    value: withPercent(gridProfit, detail.gridProfitPercent),
    colour: rise,
  };
  // Depends on the value of the coins the bot holds. Without a price, a soft placeholder is shown
  // instead of a misleading number.
  const unrealized: Cell = {
    title: $st('grid_unrealized_profit_pure'),
    value: isPriced ? `${signed(unrealizedProfit)} ${quote}` : UNKNOWN_FIGURE,
    colour: isPriced ? colourOf(unrealizedProfit) : textSoft,
  };
  const yearlyReturn: Cell = {
    title: $st('grid_detail_year_profit'),
    value: `${formatterDecimalToStr(yearly, 2)}%`,
    colour: colourOf(yearly),
  };
  const total: Cell = {
    title: $st('grid_total_profit_pure'),
    value: isPriced ? withPercent(totalProfit, detail.totalProfitPercent) : UNKNOWN_FIGURE,
    colour: isPriced ? colourOf(totalProfit) : textSoft,
  };
  // A missing rate and a rate of 0 both read as not set.
  const setRate = feeRate ? `${percentOfRate(feeRate)}%` : $st('profit_adjust_not_set');
  // The automatic mode takes precedence over a set rate in the text. The icon has the brand colour
  // if either applies, and the plain text colour while the fee still has to be set.
  const fee: Cell = {
    title: $st('trade_exchange_fee'),
    value: isAutomatic ? $st('profit_adjust_auto_title') : setRate,
    onPress: changeFee,
    iconColour: feeRate || isAutomatic ? brand : text,
  };
  // On `QUILMOV2` there is no fee cell. The blank cell takes up the third place, so that the
  // columns of both rows stay aligned. Its empty title is still a unique key in that row.
  const rows: Cell[][] = [
    [invested, earned, yearlyReturn],
    order.exchange === ExchangeID.QUILMOV2
      ? [unrealized, total, { title: '', value: '' }]
      : [fee, unrealized, total],
  ];

  return (
    <View style={[styles.card, { backgroundColor: surface }]}>
      {rows.map((cells, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the rows never move
        <View key={index} style={styles.row}>
          {cells.map(({ title, value, colour, onPress, iconColour }) => (
            <Pressable
              key={title}
              style={styles.cell}
              role={onPress ? 'button' : undefined}
              disabled={!onPress}
              onPress={onPress}
            >
              <View style={styles.title}>
                <PText style={[styles.label, { color: textSoft }]}>{title}</PText>
                {iconColour && (
                  <Image source={adjust} style={[styles.icon, { tintColor: iconColour }]} />
                )}
              </View>
              <PText style={[styles.value, { color: colour ?? text }]}>{value}</PText>
            </Pressable>
          ))}
        </View>
      ))}
    </View>
  );
};

/**
 * With `flex: 1`, the cells of a row share its width equally, which is why a row needs three cells
 * to line up with the other.
 */
const styles = StyleSheet.create({
  card: { gap: 14, marginHorizontal: 12, marginBottom: 12, padding: 14, borderRadius: 12 },
  row: { flexDirection: 'row', gap: 8 },
  cell: { flex: 1 },
  title: { flexDirection: 'row', alignItems: 'center' },
  label: { fontSize: 11, lineHeight: 15 },
  icon: { width: 12, height: 12, marginLeft: 4 },
  value: { marginTop: 3, fontSize: 13, lineHeight: 18, fontWeight: Constants.bold },
});
