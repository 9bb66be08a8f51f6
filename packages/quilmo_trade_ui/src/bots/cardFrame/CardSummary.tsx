import { RenderBorderContainer } from '../card/RenderBorderContainer';
import type { SummaryFigures } from '../card/summaryProfit';
import { useCard } from './CardContext';

interface CardSummaryProps extends SummaryFigures {
  /** Titles, each with the coin that its figure is counted in. */
  left: { title: string; unit: string; value: string };
  right: { title: string; unit: string };
}

/** The summary box of a bot, with the live figures of its card unless it is given others. */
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
