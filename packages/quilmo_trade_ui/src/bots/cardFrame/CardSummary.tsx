import { RenderBorderContainer } from '../card/RenderBorderContainer';
import type { SummaryFigures } from '../card/summaryProfit';
import { useCard } from './CardContext';

interface CardSummaryProps extends SummaryFigures {
  /** The title, the coin and the value of the left half. */
  left: { title: string; unit: string; value: string };
  /** The title and the coin of the right half, which shows the profit. */
  right: { title: string; unit: string };
}

/** The summary box of a bot. Shows the card's live profit, unless `figures` replaces it. */
export const CardSummary = ({ left, right, ...figures }: CardSummaryProps) => {
  const { exchangeOrder, profit, profitPercent } = useCard();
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
      {...figures}
    />
  );
};
