import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

export interface SymbolSearchParams {
  exchange: string;
  /** Whether to offer perpetual pairs instead of spot pairs. */
  isFuture: boolean;
  /** Called with the selected pair, at most once, after the screen has closed itself. */
  onResult: (symbol: ExchangeSymbol) => void;
}

export interface SymbolPickParams extends SymbolSearchParams {
  /** The tab that is open at first: a `TickerPageName` or a quote. */
  initialPage?: string;
}
