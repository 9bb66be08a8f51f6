/*
 * Turns the raw profits of a grid bot into signed texts and colours for three columns, and hands
 * them to `GridProfitInfo`. What can be shown depends on whether the card has a price yet, which
 * comes from a context, and on whether the bot earns its base coin. Figures that need a missing
 * price become a placeholder in the neutral colour.
 */
import { NumberCommonUtils, unsignedPercent } from '@kestrelvane/trade_lib';
import { type ThemeData, useStr, useTheme } from '@kestrelvane/ui_base';
import { useContext, useMemo } from 'react';
import { annualizedHandle } from '../../card/annualizedReturn';
import { useNow } from '../../card/cardClock';
import { CardPricedContext, UNKNOWN_FIGURE } from '../../card/cardPriced';
import { exactFigure } from '../../card/exactFigure';
import type { ProfitFigures } from '../../card/OrderProfitProps';
import { GridProfitInfo, type ProfitInfo } from './GridProfitInfo';

/**
 * Leaves out `totalCost`, which nothing here needs: the percentages arrive ready-made.
 */
interface GridProfitInfoContainerProps extends Omit<ProfitFigures, 'totalCost'> {
  leftTitle: string;
  leftBadgeTitle?: string;
  centerTitle: string;
  centerBadgeTitle?: string;
  timestamp: number;
  closeTimestamp?: number;
  /** When the price reached the bot's trigger price. Absent for bots without one. */
  triggerTime?: number;
  isRunning: boolean;
  /**
   * Whether the bot earns its base coin. Its profits in quote coins are then converted at the
   * latest price.
   */
  isEarnedInBase?: boolean;
}

/** Formats a profit. The percentage gets the sign of the amount. */
const profitInfo = (amount: number, percent: number): ProfitInfo => {
  // Zero counts as a gain and gets a plus. No minus is added here for a loss.
  const sign = amount >= 0 ? '+' : '';
  return {
    profitValue: `${sign}${NumberCommonUtils.toNormalPrice(exactFigure(amount))}`,
    percentValue: `${sign}${unsignedPercent(exactFigure(percent))}`,
  };
};

/**
 * The empty percentage keeps the placeholder from appearing twice in a column.
 */
const unknownInfo: ProfitInfo = { profitValue: UNKNOWN_FIGURE, percentValue: '' };

/**
 * The neutral colour is for bots that have ended. Callers also pass `false` for a running bot
 * whose figure is unknown, to get the same colour.
 */
const profitColour = (theme: ThemeData, isRunning: boolean, amount: number): string => {
  if (!isRunning) return theme.c_AEB2BD_1;
  return amount >= 0 ? theme.c_increase_1 : theme.c_decrease_1;
};

/** The grid profit, the unrealized profit and the yearly returns of a grid bot. */
export const GridProfitInfoContainer = ({
  profit,
  profitPercent,
  unRealizedProfit,
  unRealizedProfitPercent,
  totalProfit,
  totalProfitPercent,
  timestamp,
  closeTimestamp = 0,
  triggerTime,
  isRunning,
  isEarnedInBase = false,
  leftTitle,
  leftBadgeTitle,
  centerTitle,
  centerBadgeTitle,
}: GridProfitInfoContainerProps) => {
  const theme = useTheme();
  const $st = useStr();
  // Renders this component again as time passes, so that the yearly returns stay current.
  const now = useNow();
  const isPriced = useContext(CardPricedContext);
  // On BTC/USDT, a profit in USDT is known without a price, but one in BTC has to wait for it.
  const isEarningKnown = isPriced || !isEarnedInBase;
  // Memoised because the clock renders this component far more often than the profits change.
  const leftInfo = useMemo(
    () => (isEarningKnown ? profitInfo(profit, profitPercent) : unknownInfo),
    [isEarningKnown, profit, profitPercent],
  );
  // The unrealized profit depends on the price whichever coin the bot earns.
  const centerInfo = useMemo(
    () => (isPriced ? profitInfo(unRealizedProfit, unRealizedProfitPercent) : unknownInfo),
    [isPriced, unRealizedProfit, unRealizedProfitPercent],
  );
  // Until the clock has a first value, the return is shown as 0%.
  const annualized = (percent: number) =>
    now === undefined
      ? '0%'
      : annualizedHandle(isRunning, percent, timestamp, closeTimestamp, triggerTime);
  // Shared by the grid profit and its yearly return, so the two can't differ in colour.
  const gridColour = profitColour(theme, isRunning && isEarningKnown, profit);
  const colourByPrice = (amount: number) => profitColour(theme, isRunning && isPriced, amount);
  // The right column reuses the fields of `ProfitInfo` for two yearly returns: `profitValue` holds
  // that of the grid profit and `percentValue` that of the total profit. Each has its own
  // condition, so the first can be known while the second is still a placeholder.
  return (
    <GridProfitInfo
      leftTitle={leftTitle}
      leftBadgeTitle={leftBadgeTitle}
      leftInfo={leftInfo}
      leftTextColor={gridColour}
      centerTitle={centerTitle}
      centerBadgeTitle={centerBadgeTitle}
      centerInfo={centerInfo}
      centerTextColor={colourByPrice(unRealizedProfit)}
      rightTitle={$st('gird_pro_annualized_1')}
      rightInfo={{
        profitValue: isEarningKnown ? annualized(profitPercent) : UNKNOWN_FIGURE,
        percentValue: isPriced ? annualized(totalProfitPercent) : UNKNOWN_FIGURE,
      }}
      rightGridAnnualizedColor={gridColour}
      rightTotalAnnualizedColor={colourByPrice(totalProfit)}
    />
  );
};
