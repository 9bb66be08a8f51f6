import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { ExchangeOrderSide, SRRecordStatus, SRRecordType } from '../enums/tradeEnums';
import type { BotAdapterContext } from './BotAdapterContext';

export interface SRRecordQuery {
  orderType: string;
  orderId: string;
  quote: string;
  nextPageToken?: string | null;
  status?: SRRecordStatus;
}

export interface SRRecord {
  recordId: string;
  timestamp: number;
  status: SRRecordStatus;
  type: SRRecordType;
  adjustInvestmentAmount?: number;
  adjustInvestmentNominalAmount?: number;
  detail: {
    recordId: string;
    base: string;
    baseDisplay: string;
    side: ExchangeOrderSide;
    amount: number;
    averagePrice: number;
  }[];
  noRecord: boolean;
}

export interface SRRecordPage {
  nextPageToken?: string;
  records: SRRecord[];
}

export interface SRSnapshot {
  snapshotId: string;
  createTime: number;
  quote: string;
  currentQuoteAmount: number | string;
  portfolio: {
    snapshotId: string;
    base: string;
    baseDisplay: string;
    percent: number | string;
    price: number | string;
    currentBaseAmount: number;
    isDeleted: boolean;
  }[];
}

export const querySROrderRecords: (
  api: BotAdapterContext,
  query: SRRecordQuery,
) => Observable<SRRecordPage> = notWritten;
/** Gives the name as the service keeps it. */
export const modifySRBotName: (
  api: BotAdapterContext,
  user_order_name: string,
  orderType: string,
  orderId: string,
) => Observable<string> = notWritten;
export const modifySRRules: (
  api: BotAdapterContext,
  rules: object,
  orderType: string,
  orderId: string,
) => Observable<unknown> = notWritten;
export const smartRebalanceUpdatePortfolio: (
  api: BotAdapterContext,
  orderId: string,
  portfolio: readonly object[],
) => Observable<unknown> = notWritten;
export const querySRModifyCoinRecord: (
  api: BotAdapterContext,
  orderId: string,
) => Observable<SRSnapshot[]> = notWritten;
