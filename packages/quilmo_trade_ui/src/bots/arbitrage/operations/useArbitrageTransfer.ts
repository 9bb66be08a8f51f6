import type {
  ExchangeOrder,
  FutureAPIImp,
  TradeAPIImpl,
  TransferRecord,
  TransferRequest,
} from '@kestrelvane/trade_lib';
import { FSArbitragingProcessor, ParseErrorUtils } from '@kestrelvane/trade_processors';
import { type Str, useStr } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import {
  BehaviorSubject,
  EMPTY,
  filter,
  map,
  type Observable,
  of,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { toast, toastBottom } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { useSingleRun } from '../../create/useSingleRun';
import { transferBlockReason } from '../../money/transferBlockReason';
import { toastTransferFailure } from '../../money/transferFailure';
import { watchOrderTransferRecord } from '../../money/transferWaits';
import { changeGapLimit, type GapLimit } from '../gapLimit';

interface TransferringBot {
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
  futureApi: FutureAPIImp;
}

interface TransferOptions {
  request: TransferRequest;
  /** A price gap limit to set before the money moves. It stays set even if the transfer fails. */
  gapLimit?: GapLimit;
  /** Called when no transfer between the user's accounts is possible now. */
  onTransferBlocked?: () => void;
  /**
   * Called when the user has a cross-margin position, which could use up the bot's margin. Emits
   * whether to transfer nevertheless.
   */
  onCrossPosition?: (message: string) => Observable<boolean>;
  onTransferred: (record: TransferRecord) => void;
  /** Called after each transfer, even a failed one: the bot's amounts may have changed. */
  onFinished?: () => void;
}

interface CheckResult {
  /** The message that says why no transfer is possible now; absent when a transfer is possible. */
  blockReason?: string;
  crossPositionMessage?: string;
}

const checkTransfer = (
  { order, tradeApi, futureApi }: TransferringBot,
  $st: Str,
): Observable<CheckResult> =>
  tradeApi.queryCoinTransferInfo().pipe(
    take(1),
    switchMap((info) => {
      const blockReason = transferBlockReason(order, info, $st);
      return blockReason
        ? of({ blockReason })
        : FSArbitragingProcessor.verifyToAdjustPosition(order, futureApi, $st).pipe(
            map(({ code, message }) => {
              const hasCrossPosition = code === 1;
              return hasCrossPosition ? { crossPositionMessage: message } : {};
            }),
          );
    }),
  );

const rejectWithToast = (message: string) => {
  toastBottom(message);
  return of(false);
};

/**
 * Emits the bot's transfers, and emits again when the sheet receives a newer record of the bot.
 * The newer record may show that the running transfer has ended.
 */
const useTransferRecords = ({ transferRecord }: ExchangeOrder) => {
  const [transferRecords] = useState(() => new BehaviorSubject(transferRecord));
  useEffect(() => transferRecords.next(transferRecord), [transferRecords, transferRecord]);
  return transferRecords;
};

/**
 * Moves money into a running arbitrage bot or out of it: one transfer for each press. The transfer
 * goes on after its sheet has closed, so that the user still sees whether it succeeded.
 */
export const useArbitrageTransfer = (bot: TransferringBot) => {
  const $st = useStr();
  const transferRecords = useTransferRecords(bot.order);
  const run = useSingleRun();

  return ({
    request,
    gapLimit,
    onTransferBlocked,
    onCrossPosition = rejectWithToast,
    onTransferred,
    onFinished,
  }: TransferOptions) => {
    const { order, tradeApi } = bot;
    const handleRecord = (record: TransferRecord) => {
      if (record.status === 'success') onTransferred(record);
      else toast(ParseErrorUtils.queryFsaOperationError(request.type, record.error ?? '', $st));
      onFinished?.();
    };
    const askIfRisky = ({ blockReason, crossPositionMessage }: CheckResult) => {
      if (blockReason) {
        onTransferBlocked?.();
        toastBottom(blockReason);
        return EMPTY;
      }
      return crossPositionMessage ? onCrossPosition(crossPositionMessage) : of(true);
    };
    const moveMoney = () =>
      (gapLimit ? changeGapLimit(tradeApi, order, gapLimit) : of(undefined)).pipe(
        switchMap(() => tradeApi.transferProfit(order.orderType, order.id, request)),
        take(1),
        switchMap((receipt) => watchOrderTransferRecord(tradeApi, order, receipt, transferRecords)),
        take(1),
      );
    Keyboard.dismiss();
    run(() =>
      withProgress(() => checkTransfer(bot, $st)).pipe(
        switchMap(askIfRisky),
        filter(Boolean),
        switchMap(() => withProgress(moveMoney)),
        tap({
          next: handleRecord,
          error: (failure) => {
            toastTransferFailure(order, request, failure, $st);
            onFinished?.();
          },
        }),
        map(({ status }) => status === 'success'),
      ),
    );
  };
};
