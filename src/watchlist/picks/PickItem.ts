import type { Ticker } from '@kestrelvane/trade_lib';
import type { FavoriteSymbol } from '../../store/AppStoreState';

/** A favourite pair with its price, and marks for the user's balance, bots and alerts. */
export interface PickItem {
  symbol: FavoriteSymbol;
  /** The price of the pair; undefined until it is known. */
  ticker?: Ticker;
  /** Whether the user holds the base coin on the pair's exchange. */
  haveBalance: boolean;
  haveBot: boolean;
  /** Whether the pair has a price alert that hasn't fired yet. */
  haveAlert: boolean;
}
