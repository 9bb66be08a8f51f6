import type { Ticker } from '@kestrelvane/trade_lib';
import type { FavoriteSymbol } from '../../store/favoriteSymbolSlice';

/** A favourite pair and what the user has on it. */
export interface PickItem {
  symbol: FavoriteSymbol;
  /** Absent until a price is known. */
  ticker?: Ticker;
  /** A key of the pair's exchange holds the coin. */
  haveBalance: boolean;
  haveBot: boolean;
  /** One that is still to come. */
  haveAlert: boolean;
}
