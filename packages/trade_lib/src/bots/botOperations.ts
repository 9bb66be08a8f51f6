import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { TransferType } from '../enums/tradeEnums';
import type { TransferRecord } from '../orders/wire/botRecord';
import type { BotAdapterContext } from './BotAdapterContext';

export interface BotCancelParams {
  /** Sells what the bot still holds into its earn coin. */
  convert_into_earn_coin?: boolean;
  close_note?: string;
  kv_order_id?: string;
}

export interface TransferRequest {
  type: TransferType;
  /** Seen from the bot. */
  direction: 'in' | 'out';
  amount: string;
  coin: string;
}

export interface TransferReceipt {
  transfer_id: string;
}

export interface TriggerPriceChange {
  orderId: string;
  orderType: string;
  triggerPrices: string;
  priceType: string;
  direction: string | number;
}

export const recoverGridOrder: (
  api: BotAdapterContext,
  orderId: string,
) => Observable<boolean | undefined> = notWritten;
export const cancelStrategyOrder: (
  api: BotAdapterContext,
  orderId: string,
  orderType: string,
  params?: BotCancelParams | null,
) => Observable<string | undefined> = notWritten;
export const cancelAllOrder: (api: BotAdapterContext, request: object) => Observable<unknown> =
  notWritten;
export const takeProfit: (api: BotAdapterContext, orderId: string) => Observable<boolean> =
  notWritten;
export const transferMargin: (
  api: BotAdapterContext,
  orderType: string,
  orderId: string,
  request: TransferRequest,
) => Observable<TransferReceipt> = notWritten;
export const transferProfit: typeof transferMargin = notWritten;
export const queryTransferRecord: (
  api: BotAdapterContext,
  orderType: string,
  orderId: string,
) => Observable<TransferRecord[]> = notWritten;
export const changeOrderTriggerPrices: (
  api: BotAdapterContext,
  change: TriggerPriceChange,
) => Observable<unknown> = notWritten;
