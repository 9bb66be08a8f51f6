import type { ExchangeOrder, InnerOrders } from '@kestrelvane/trade_lib';
import { BehaviorSubject } from 'rxjs';

/** The rank list that a bot is copied from. Stored with the new bot. */
export const CopyTradeType = {
  whale: 'whale',
  hot: 'hot',
  gainer: 'gainer',
} as const;
export type CopyTradeType = (typeof CopyTradeType)[keyof typeof CopyTradeType];

type CopiedGrid = Pick<
  InnerOrders['exchangeGridV3Order'],
  'high' | 'low' | 'number' | 'initBaseAmount' | 'gridType'
>;

/**
 * The settings of the copied bot, which fill in the form for a new bot. Contains at most one of the
 * records whose names begin with "exchange": the one for `orderType`.
 */
export interface CopyOrderDraft extends Pick<ExchangeOrder, 'id' | 'base' | 'quote'> {
  exchange: string;
  /** The kind of bot; absent when the exchange runs no kind of bot that can be copied. */
  orderType?: ExchangeOrder['orderType'];
  exchangeGridV3Order?: CopiedGrid;
  exchangeGridProOrder?: CopiedGrid;
  exchangeGridOrder?: Pick<InnerOrders['exchangeGridOrder'], 'high' | 'low' | 'number' | 'amount'>;
  exchangeTWAPOrder?: Pick<InnerOrders['exchangeTWAPOrder'], 'side' | 'interval' | 'totalTimes'>;
}

/**
 * What the user copies into the bot drawer, the drawer in which bots are created. A hot pair has
 * only `exchange`, which selects the key to use; the other rank lists have a complete grid in
 * `order`.
 */
export interface CopyTradeData {
  /** The rank list that the bot comes from; absent for a bot that the app itself has proposed. */
  type?: CopyTradeType;
  order?: CopyOrderDraft;
  exchange?: string;
}

/**
 * Passes the copied bot to the drawer in which bots are created. Keeps the last value, because the
 * drawer may open later.
 */
export class DataSubject {
  static readonly shared = new DataSubject();

  readonly copyTradeSubject = new BehaviorSubject<CopyTradeData | undefined>(undefined);

  /**
   * Passes on a copied bot. Without `data`, clears the last one, so that no bot is copied twice.
   */
  copyTrade(data?: CopyTradeData): void {
    this.copyTradeSubject.next(data);
  }
}
