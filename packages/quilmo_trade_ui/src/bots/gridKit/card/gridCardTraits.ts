import type { ExchangeOrder, InnerOrderInfo } from '@kestrelvane/trade_lib';
import type { CardLayoutInfo } from '../../card/cardLayout';
import type { WrappedCardProps } from '../../card/OrderProfitProps';

/** In what the cards of the grid bots differ. */
export interface GridCardTraits {
  /** The bot trades with borrowed coins, and may be liquidated. */
  isBorrowing?: boolean;
  investmentText: (grid: InnerOrderInfo) => string;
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
