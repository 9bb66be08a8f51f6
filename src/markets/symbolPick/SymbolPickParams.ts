import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/** What the pair picker's search is opened with. */
export interface SymbolSearchParams {
  exchange: string;
  /** The perpetual pairs instead of the spot pairs. */
  isFuture: boolean;
  /** Called at most once, when the screen has closed itself. */
  onResult: (symbol: ExchangeSymbol) => void;
}

export interface SymbolPickParams extends SymbolSearchParams {
  /** The key of the tab to begin with: a `TickerPageName` or a quote. */
  initialPage?: string;
}
