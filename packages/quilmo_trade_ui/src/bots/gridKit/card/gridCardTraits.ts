import type { ExchangeOrder, ExchangeSymbol, InnerOrderInfo } from '@kestrelvane/trade_lib';
import type { CardLayoutInfo } from '../../card/cardLayout';
import type { WrappedCardProps } from '../../card/OrderProfitProps';

/** What differs between the cards of the various types of grid bots. */
export interface GridCardTraits {
  investmentText: (grid: InnerOrderInfo) => string;
  liquidationPrice: (price: number, pair?: ExchangeSymbol) => string;
  /** The name of the coin in which investment and profits are counted. */
  profitCoin: (order: ExchangeOrder, grid: InnerOrderInfo) => string;
  hidesProfitWhileWaiting?: boolean;
  showsCloseReason?: boolean;
  /**
   * Whether there is a gap between the summary and the buttons when the rows between them are
   * hidden.
   */
  hasGapWithoutRows?: boolean;
  /** Which parts the card shows, if the card mode that the user has chosen doesn't decide that. */
  fixedLayout?: CardLayoutInfo;
}

export interface GridCardProps extends WrappedCardProps {
  grid: InnerOrderInfo;
  traits: GridCardTraits;
  layout: CardLayoutInfo;
}
