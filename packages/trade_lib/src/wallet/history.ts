/*
 * Maps the rows of three histories to the app's records: transfers in a plain and in a V2 form,
 * and moves between accounts. Both transfer readers share commonFields and differ in the status:
 * the plain one passes the service's text on, while V2 translates it through statusOfServiceState
 * and keeps the original in `statusInner`.
 */
import { DWRecordStatus, WITHDRAW_REJECT_REASON } from '../enums/tradeEnums';
import { SafeDecimal } from '../numbers/SafeDecimal';
import type { DepositWithdrawRecord, MoveRecord } from './WalletService';

export interface TransferRow {
  id: string;
  txid: string;
  currency: string;
  timestamp: number;
  type: string;
  amount: number | string;
  fee: number | string;
  address: string;
  tag: string;
  status: string;
}

export interface TransferRowV2 extends Omit<TransferRow, 'fee'> {
  fee?: { cost?: number | string } | null;
  internal?: boolean;
  confirmations?: number | string;
  reason?: string;
}

export interface MoveRow {
  request_id: string;
  move_tag: string;
  sub_account_id: string;
  time: number;
  direction: string;
  coin: string;
  amount?: number | string | null;
}

const { reviewing, withdrawing, processing, complete, confirmed, failed, canceled } =
  DWRecordStatus;

/**
 * The status that the app shows for each state in which the service has a deposit or a withdrawal.
 */
const statusOfServiceState = new Map<string, DWRecordStatus>([
  ['NOTIFIED', confirmed],
  ['RECEIVED', processing],
  ['CONFIRMED', complete],
  ['FINISHED', complete],
  ['APPLIED', reviewing],
  ['APPROVED', withdrawing],
  ['REMITTED', withdrawing],
  ['SHORTAGE', processing],
  ['REJECTED', failed],
  ['ABNORMAL', failed],
  ['FAILED', failed],
  ['ZIRARA_REJECTED', failed],
  ['CANCELED', canceled],
]);

/**
 * Only the exact text 'deposit' counts as a deposit, and every other type reads as 'withdraw'.
 */
const commonFields = (row: Omit<TransferRow, 'fee' | 'status'>) => ({
  id: row.id,
  txId: row.txid,
  currency: row.currency,
  timestamp: row.timestamp,
  type: row.type === 'deposit' ? ('deposit' as const) : ('withdraw' as const),
  amount: row.amount,
  address: row.address,
  tag: row.tag,
});

export const readTransfer = (row: TransferRow): DepositWithdrawRecord => ({
  ...commonFields(row),
  fee: row.fee,
  status: row.status,
});

function reasonOf(row: TransferRowV2): string | undefined {
  // Tests for the key, not its value: a row with an undefined `reason` returns undefined here and
  // skips the fallback below.
  if ('reason' in row) return row.reason;
  const { walletRejected } = WITHDRAW_REJECT_REASON;
  return row.status === walletRejected ? walletRejected : undefined;
}

/**
 * `canCancel` has to look at the service's state, since the shown status is too coarse: RECEIVED
 * and SHORTAGE both show as processing, but only SHORTAGE can be cancelled. A state outside the
 * map gives an undefined status, and a null `fee` gives an undefined fee.
 */
export const readTransferV2 = (row: TransferRowV2): DepositWithdrawRecord => ({
  ...commonFields(row),
  fee: row.fee?.cost,
  status: statusOfServiceState.get(row.status),
  internal: row.internal,
  confirmations: row.confirmations,
  statusInner: row.status,
  canCancel: row.status === 'APPLIED' || row.status === 'SHORTAGE',
  approvalReason: reasonOf(row),
});

export const readMove = (row: MoveRow): MoveRecord => ({
  id: row.request_id,
  tag: row.move_tag,
  subAccountId: row.sub_account_id,
  timestamp: row.time,
  direction: row.direction,
  currency: row.coin,
  amount: new SafeDecimal(row.amount),
});
