import { finalRecord, queryOrderTransferRecordObservable } from '@kestrelvane/quilmo_trade_ui';
import type {
  ExchangeOrder,
  ExchangeOrderType,
  TradeAPIImpl,
  TransferRecord,
  TransferRequest,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { filter, map, merge, type Observable, ReplaySubject, switchMap, take } from 'rxjs';

/**
 * Returns a function that transfers margin to or from a bot, and emits the final record of the
 * transfer. This record arrives with a pushed update of the bot. It is also polled, because a lost
 * connection can lose the update.
 */
export const useMarginTransfer = (bot: ExchangeOrder | undefined, tradeApi: TradeAPIImpl) => {
  // Repeats the bot's latest transfer records to late subscribers, because the record of a transfer
  // may arrive before the response that identifies this transfer.
  const [transferRecords] = useState(() => new ReplaySubject<ExchangeOrder['transferRecord']>(20));
  const transferRecord = bot?.transferRecord;
  useEffect(() => transferRecords.next(transferRecord), [transferRecords, transferRecord]);

  return (
    orderType: ExchangeOrderType,
    id: string,
    request: TransferRequest,
  ): Observable<TransferRecord> =>
    tradeApi.transferProfit(orderType, id, request).pipe(
      take(1),
      switchMap((receipt) =>
        merge(
          transferRecords.pipe(
            map((records) => finalRecord(records, receipt)),
            filter((record) => record !== undefined),
          ),
          queryOrderTransferRecordObservable(tradeApi, { orderType, id }, receipt),
        ),
      ),
      take(1),
    );
};
