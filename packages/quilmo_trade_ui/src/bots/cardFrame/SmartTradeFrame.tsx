import { type ExchangeOrder, ExchangeOrderStatus, OrderInnerStatus } from '@kestrelvane/trade_lib';
import type { ComponentProps, ReactNode } from 'react';
import type { WrappedCardProps } from '../card/OrderProfitProps';
import { OFFER_HEIGHT, TakeProfitOffer, useProfitOffer } from '../money/takeProfit/TakeProfitOffer';
import { BotCardFrame } from './BotCardFrame';

const openingSteps: readonly (OrderInnerStatus | undefined)[] = [
  OrderInnerStatus.prepare,
  OrderInnerStatus.stateCheckBalance,
  OrderInnerStatus.stateAllocateStrategy,
  OrderInnerStatus.stateLockAmountStrategy,
  OrderInnerStatus.stateMarketBuy,
];

const coverMessage = ({ state, innerStatus }: ExchangeOrder): string | undefined => {
  if (state === ExchangeOrderStatus.submitted && openingSteps.includes(innerStatus)) {
    return 'grid_trade_create_loading_title';
  }
  return state === ExchangeOrderStatus.canceling && innerStatus === OrderInnerStatus.stateCanceling
    ? 'trade_canceling_loading_title'
    : undefined;
};

interface SmartTradeFrameProps {
  card: WrappedCardProps;
  header: ComponentProps<typeof BotCardFrame>['header'];
  summary: ReactNode;
  /**
   * The values that a finished bot shows while it asks the user to confirm its profit or loss. By
   * default, the same as `summary`.
   */
  resultSummary?: ReactNode;
  profitCoin: string;
  children: ReactNode;
}

/** The frame of the cards of smart trades, which make a purchase, a sale, or both. */
export const SmartTradeFrame = ({
  card,
  header,
  summary,
  resultSummary = summary,
  profitCoin,
  children,
}: SmartTradeFrameProps) => {
  const { exchangeOrder: order, profit, takeProfit } = card;
  const offer = useProfitOffer(order);
  return (
    <BotCardFrame
      card={card}
      header={header}
      cover={coverMessage(order)}
      minHeight={offer.isOpen ? OFFER_HEIGHT : undefined}
    >
      {summary}
      {children}
      <TakeProfitOffer
        offer={offer}
        orderId={order.id}
        profit={profit}
        coin={profitCoin}
        takeProfit={takeProfit}
        isZeroLoss
      >
        {resultSummary}
      </TakeProfitOffer>
    </BotCardFrame>
  );
};
