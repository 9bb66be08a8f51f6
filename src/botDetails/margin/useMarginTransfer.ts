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
 * Moves margin and waits for the outcome. It comes with the next news of the bot, and is asked for
 * as well: news may be lost with a connection.
 */
export const useMarginTransfer = (bot: ExchangeOrder | undefined, tradeApi: TradeAPIImpl) => {
  // An outcome may come before the service has said which transfer it is of.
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
