/*
 * Converts the rebalances and portfolio snapshots of a bot from the service's records to the app's
 * own. The record types describe what arrives and the SR types what callers get; `readRebalance`
 * and `readSnapshot` lead from one to the other and share no state. Amounts become numbers on the
 * way, and coins get a display name that depends on the quote coin.
 */
import { numberOrAbsent, numberOrZero, type WireNumber } from '../checks/wireValues';
import type { ExchangeOrderSide, SRRecordStatus, SRRecordType } from '../enums/tradeEnums';
import { operatorBaseDisplay } from '../pairs/operatorNames';

export interface SRRecord {
  recordId: string;
  timestamp: number;
  status: SRRecordStatus;
  type: SRRecordType;
  /**
   * Undefined when the service sends null, an empty text or the number 0, whereas the text "0"
   * gives 0. Test for `undefined` rather than for a falsy value; the nominal amount follows the
   * same rule.
   */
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
  /** True if the rebalance bought and sold nothing. */
  noRecord: boolean;
}

export interface SRSnapshot {
  snapshotId: string;
  createTime: number;
  quote: string;
  currentQuoteAmount: number;
  portfolio: {
    snapshotId: string;
    base: string;
    baseDisplay: string;
    /**
     * Percent and price stay as the service sent them, so they may be text or null. Convert them
     * before calculating: "5" + 1 gives "51".
     */
    percent: WireNumber;
    price: WireNumber;
    currentBaseAmount: number;
    isDeleted: boolean;
  }[];
}

export interface RebalanceRecord {
  rebalance_record_id: string;
  create_time: number;
  status: SRRecordStatus;
  type: SRRecordType;
  adjust_investment_amount?: WireNumber;
  adjust_investment_nominal_amount?: WireNumber;
  detail?:
    | readonly {
        rebalance_record_id: string;
        base: string;
        side: ExchangeOrderSide;
        amount?: WireNumber;
        average?: WireNumber;
      }[]
    | null;
}

export interface SnapshotRecord {
  snapshot_id: string;
  create_time: number;
  quote: string;
  current_quote_amount: WireNumber;
  portfolio: readonly {
    snapshot_id: string;
    base: string;
    percent: WireNumber;
    price: WireNumber;
    current_base_amount: WireNumber;
    is_deleted: boolean;
  }[];
}

/**
 * The record names no quote coin, so the caller passes it in. A null or missing `detail` gives an
 * empty list and sets `noRecord`, and a trade without an average price gets 0.
 */
export const readRebalance = (record: RebalanceRecord, quote: string): SRRecord => ({
  recordId: record.rebalance_record_id,
  timestamp: record.create_time,
  status: record.status,
  type: record.type,
  adjustInvestmentAmount: numberOrAbsent(record.adjust_investment_amount),
  adjustInvestmentNominalAmount: numberOrAbsent(record.adjust_investment_nominal_amount),
  detail: (record.detail ?? []).map((trade) => ({
    recordId: trade.rebalance_record_id,
    base: trade.base,
    baseDisplay: operatorBaseDisplay(trade.base, quote),
    side: trade.side,
    amount: numberOrZero(trade.amount),
    averagePrice: numberOrZero(trade.average),
  })),
  noRecord: !record.detail?.length,
});

export const readSnapshot = (snapshot: SnapshotRecord): SRSnapshot => ({
  snapshotId: snapshot.snapshot_id,
  createTime: snapshot.create_time,
  quote: snapshot.quote,
  currentQuoteAmount: numberOrZero(snapshot.current_quote_amount),
  portfolio: snapshot.portfolio.map((coin) => ({
    snapshotId: coin.snapshot_id,
    base: coin.base,
    baseDisplay: operatorBaseDisplay(coin.base, snapshot.quote),
    percent: coin.percent,
    price: coin.price,
    currentBaseAmount: numberOrZero(coin.current_base_amount),
    isDeleted: coin.is_deleted,
  })),
});
