import { type ComponentType, memo } from 'react';
import { CardVisibleContext } from './cardClock';
import { CardPricedContext } from './cardPriced';
import type { OrderCardProps } from './OrderCardProps';
import type { WrappedCardProps } from './OrderProfitProps';
import { useOrderValuation } from './useOrderValuation';

/**
 * Adds the live profit of a bot to its card. The card renders again only when one of its own values
 * has changed, however often prices change and the list scrolls. `summaryProfit` decides which
 * value the card shows as its profit.
 */
export const orderProfitWrapped = (
  Card: ComponentType<WrappedCardProps>,
): ComponentType<OrderCardProps> => {
  const MemoCard = memo(Card);
  return memo(function OrderProfitCard(props: OrderCardProps) {
    // When the user scrolls a card into or out of view, only the parts of the card that read
    // `CardVisibleContext` render again.
    const { visible, ...profit } = useOrderValuation(props);
    const { ticker: _ticker, visibleItem: _visibleItem, ...cardProps } = props;
    return (
      <CardVisibleContext value={visible}>
        <CardPricedContext value={profit.isPriced}>
          <MemoCard {...cardProps} {...profit} />
        </CardPricedContext>
      </CardVisibleContext>
    );
  });
};
