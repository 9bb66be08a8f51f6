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
 * The settings of the copied bot, in the form that the creation forms read. Holds at most one of
 * the inner records: the one for `orderType`.
 */
export interface CopyOrderDraft extends Pick<ExchangeOrder, 'id' | 'base' | 'quote'> {
  exchange: string;
  /** Absent when the exchange runs no kind of bot that can be copied. */
  orderType?: ExchangeOrder['orderType'];
  exchangeGridV3Order?: CopiedGrid;
  exchangeGridProOrder?: CopiedGrid;
  exchangeGridOrder?: Pick<InnerOrders['exchangeGridOrder'], 'high' | 'low' | 'number' | 'amount'>;
  exchangeTWAPOrder?: Pick<InnerOrders['exchangeTWAPOrder'], 'side' | 'interval' | 'totalTimes'>;
}

/**
 * For a hot pair only `exchange`, which selects the key to use; for the other lists a complete grid
 * in `order`.
 */
export interface CopyTradeData {
  /** Absent for a bot that the app itself has proposed. */
  type?: CopyTradeType;
  order?: CopyOrderDraft;
  exchange?: string;
}

/**
 * Passes the copied bot to the bot drawer. Keeps the last value, because the drawer may open later.
 */
export class DataSubject {
  static readonly shared = new DataSubject();

  readonly copyTradeSubject = new BehaviorSubject<CopyTradeData | undefined>(undefined);

  /** Called without data, it clears the channel, so that no copy is used twice. */
  copyTrade(data?: CopyTradeData): void {
    this.copyTradeSubject.next(data);
  }
}
