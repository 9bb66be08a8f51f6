import { RenderBorderContainer } from '../card/RenderBorderContainer';
import type { SummaryFigures } from '../card/summaryProfit';
import { useCard } from './CardContext';

interface CardSummaryProps extends SummaryFigures {
  left: { title: string; unit: string; value: string };
  /**
   * The right half of the box, with the profit: its title, and the coin that the profit is counted
   * in.
   */
  right: { title: string; unit: string };
  /** Shown instead of a profit on the cards of bots that wait for a price or trade in slices. */
  price?: number;
}

/**
 * The box on a card with the bot's most important values. `figures` can replace the live profit.
 */
export const CardSummary = ({ left, right, price, ...figures }: CardSummaryProps) => {
  const { exchangeOrder, profit, profitPercent, totalProfit, totalProfitPercent } = useCard();
  const { state, orderType, isRunning } = exchangeOrder;
  return (
    <RenderBorderContainer
      topLeftText={left.title}
      topLeftBadgeText={left.unit}
      bottomLeftText={left.value}
      topRightText={right.title}
      topRightBadgeText={right.unit}
      state={state}
      orderType={orderType}
      isRunning={isRunning}
      profit={profit}
      profitPercent={profitPercent}
      totalProfit={price ?? totalProfit}
      totalProfitPercent={totalProfitPercent}
      {...figures}
    />
  );
};
