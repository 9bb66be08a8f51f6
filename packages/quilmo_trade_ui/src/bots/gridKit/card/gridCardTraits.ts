import type { ExchangeOrder, ExchangeSymbol, InnerOrderInfo } from '@kestrelvane/trade_lib';
import type { CardLayoutInfo } from '../../card/cardLayout';
import type { WrappedCardProps } from '../../card/OrderProfitProps';

/** The differences between the cards of grid bots. */
export interface GridCardTraits {
  investmentText: (grid: InnerOrderInfo) => string;
  /** Formats the price at which a leveraged bot is liquidated. */
  liquidationPrice: (price: number, pair?: ExchangeSymbol) => string;
  /** The coin that investment and profits are counted in. */
  profitCoin: (order: ExchangeOrder, grid: InnerOrderInfo) => string | undefined;
  /** Hides the profits of a bot that still waits for its trigger price. */
  hidesProfitWhileWaiting?: boolean;
  showsCloseReason?: boolean;
  /** Adds a gap between the summary and the buttons when the rows between them are hidden. */
  hasGapWithoutRows?: boolean;
}

export interface GridCardProps extends WrappedCardProps {
  grid: InnerOrderInfo;
  traits: GridCardTraits;
  layout: CardLayoutInfo;
}
