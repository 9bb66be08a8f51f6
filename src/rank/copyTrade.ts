import type { ExchangeOrder, InnerOrders } from '@kestrelvane/trade_lib';
import { BehaviorSubject } from 'rxjs';

/** The rank list that a bot is copied from. The bot that is created carries it. */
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
 * The bot to set up, as the creation forms read a bot that is followed. At most one of the inner
 * records is there: the one that `orderType` names.
 */
export interface CopyOrderDraft extends Pick<ExchangeOrder, 'id' | 'base' | 'quote'> {
  exchange: string;
  /** Absent when the exchange runs no bot that could be copied. */
  orderType?: ExchangeOrder['orderType'];
  exchangeGridV3Order?: CopiedGrid;
  exchangeGridProOrder?: CopiedGrid;
  exchangeGridOrder?: Pick<InnerOrders['exchangeGridOrder'], 'high' | 'low' | 'number' | 'amount'>;
  exchangeTWAPOrder?: Pick<InnerOrders['exchangeTWAPOrder'], 'side' | 'interval' | 'totalTimes'>;
}

/** A hot pair names only the exchange of the key to use; the other lists give a whole grid. */
export interface CopyTradeData {
  /** Absent for a bot that the app itself has proposed. */
  type?: CopyTradeType;
  order?: CopyOrderDraft;
  exchange?: string;
}

/** Carries the bot to set up to the bot drawer, which may not be there yet. */
export class DataSubject {
  static readonly shared = new DataSubject();

  readonly copyTradeSubject = new BehaviorSubject<CopyTradeData | undefined>(undefined);

  /** Without data it clears the channel, so that nobody takes a copy twice. */
  copyTrade(data?: CopyTradeData): void {
    this.copyTradeSubject.next(data);
  }
}
