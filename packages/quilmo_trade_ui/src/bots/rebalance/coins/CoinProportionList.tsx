/*
 * Turns a portfolio of coin names and fractions into rows of percentage bars, with a thin line
 * above each row. It only looks up the display name and the leverage flag of each coin;
 * `FractionBars` does the drawing.
 */
import { type DecimalInput, ExchangeID, TradeUtils } from '@kestrelvane/trade_lib';
import { useColours } from '@kestrelvane/ui_base';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { FractionBars } from './FractionBars';

/**
 * Callers can pass the sizes and text styles of the bars, but not `coins`, which is derived from
 * `portfolio`.
 */
interface CoinProportionListProps extends Omit<ComponentProps<typeof FractionBars>, 'coins'> {
  portfolio?: readonly { base: string; percent: DecimalInput }[];
}

/** The coins of a `portfolio` with their percentages. Doesn't scroll by itself. */
export const CoinProportionList = ({
  portfolio = [],
  style,
  ...barProps
}: CoinProportionListProps) => {
  const { line } = useColours();
  const coins = portfolio.map(({ base, percent }) => {
    const { baseDisplay, isLeverage } = TradeUtils.parseDisplay(
      base,
      'USDT',
      ExchangeID.QUILMOV2,
      '',
    );
    // An empty display name falls back to `base`, so that the row still has a label.
    return { base, name: baseDisplay || base, isLeverage, percent };
  });
  return (
    <FractionBars
      coins={coins}
      {...barProps}
      style={[styles.row, { borderTopColor: line }, style]}
    />
  );
};

const styles = StyleSheet.create({
  row: {
    marginHorizontal: 12,
    paddingHorizontal: 12,
    paddingVertical: 14,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
