import { type ComponentType, memo } from 'react';
import { CardVisibleContext } from './cardClock';
import { CardPricedContext } from './cardPriced';
import type { OrderCardProps } from './OrderCardProps';
import type { WrappedCardProps } from './OrderProfitProps';
import { useOrderValuation } from './useOrderValuation';

/**
 * Gives a card the live figures of its bot. The card is drawn anew only when a figure of its own
 * has changed, however often its list hears of prices and scrolls. Which of them it shows as its
 * profit is told by `summaryProfit`.
 */
export const orderProfitWrapped = (
  Card: ComponentType<WrappedCardProps>,
): ComponentType<OrderCardProps> => {
  const DrawnCard = memo(Card);
  return memo(function OrderProfitCard(props: OrderCardProps) {
    // Scrolling a card in or out draws only the parts that ask whether it can be seen.
    const { visible, ...profit } = useOrderValuation(props);
    const { ticker: _ticker, visibleItem: _visibleItem, ...cardProps } = props;
    return (
      <CardVisibleContext value={visible}>
        <CardPricedContext value={profit.isPriced}>
          <DrawnCard {...cardProps} {...profit} />
        </CardPricedContext>
      </CardVisibleContext>
    );
  });
};
