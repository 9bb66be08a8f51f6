import type { ExchangeOrder, ExchangeSymbol, InnerOrderInfo } from '@kestrelvane/trade_lib';
import type { CardLayoutInfo } from '../../card/cardLayout';
import type { WrappedCardProps } from '../../card/OrderProfitProps';

/** In what the cards of the grid bots differ. */
export interface GridCardTraits {
  investmentText: (grid: InnerOrderInfo) => string;
  /** The price at which a bot that trades with more than its own is liquidated. */
  liquidationPrice: (price: number, pair?: ExchangeSymbol) => string;
  /** The coin that investment and profits are counted in. */
  countedIn: (order: ExchangeOrder, grid: InnerOrderInfo) => string | undefined;
  /** A waiting bot has nothing to tell of its profits. */
  hidesProfitWhileWaiting?: boolean;
  tellsCloseReason?: boolean;
  /** Keeps the actions apart from the box above, when the rows between them are hidden. */
  hasGapWithoutRows?: boolean;
}

export interface GridCardProps extends WrappedCardProps {
  grid: InnerOrderInfo;
  traits: GridCardTraits;
  layout: CardLayoutInfo;
}
