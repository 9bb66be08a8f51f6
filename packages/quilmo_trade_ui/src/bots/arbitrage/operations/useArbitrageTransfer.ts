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
import { changeGapLimit } from '../gapLimit';

interface MovingBot {
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
  futureApi: FutureAPIImp;
}

interface Move {
  request: TransferRequest;
  /**
   * The price gap limit that is set before the money moves. It stays set even if the transfer
   * fails.
   */
  limit?: Parameters<typeof changeGapLimit>[2];
  /** Called when the user's accounts can't transfer to each other now. */
  onClosed?: () => void;
  /**
   * Asks what to do when another position could use up the margin. Emits whether to transfer all
   * the same.
   */
  onCrossed?: (message: string) => Observable<boolean>;
  onMoved: (record: TransferRecord) => void;
  /** Called when the transfer has ended, well or not: the bot may hold other amounts now. */
  onOutcome?: () => void;
}

interface Findings {
  obstacle?: string;
  crossed?: string;
}

const examine = ({ order, tradeApi, futureApi }: MovingBot, $st: Str): Observable<Findings> =>
  tradeApi.queryCoinTransferInfo().pipe(
    take(1),
    switchMap((info) => {
      const obstacle = transferBlockReason(order, info, $st);
      return obstacle
        ? of({ obstacle })
        : FSArbitragingProcessor.verifyToAdjustPosition(order, futureApi, $st).pipe(
            map(({ code, message }) => (code === 1 ? { crossed: message } : {})),
          );
    }),
  );

const refuseCrossed = (message: string) => {
  toastBottom(message);
  return of(false);
};

/** The transfers of a bot as its own record tells them, whenever the sheet is given a newer one. */
const useToldTransfers = ({ transferRecord }: ExchangeOrder) => {
  const [told] = useState(() => new BehaviorSubject(transferRecord));
  useEffect(() => told.next(transferRecord), [told, transferRecord]);
  return told;
};

/**
 * Moves money into a running arbitrage bot or out of it: one transfer for each press. It
 * goes on when its sheet is gone, since its outcome is news all the same.
 */
export const useArbitrageTransfer = (bot: MovingBot) => {
  const $st = useStr();
  const told = useToldTransfers(bot.order);
  const run = useSingleRun(() => {});

  return ({ request, limit, onClosed, onCrossed = refuseCrossed, onMoved, onOutcome }: Move) => {
    const { order, tradeApi } = bot;
    const hear = (record: TransferRecord) => {
      if (record.status === 'success') onMoved(record);
      else toast(ParseErrorUtils.queryFsaOperationError(request.type, record.error ?? '', $st));
      onOutcome?.();
    };
    Keyboard.dismiss();
    run(() =>
      withProgress(() => examine(bot, $st)).pipe(
        switchMap(({ obstacle, crossed }) => {
          if (!obstacle) return crossed ? onCrossed(crossed) : of(true);
          onClosed?.();
          toastBottom(obstacle);
          return EMPTY;
        }),
        filter(Boolean),
        switchMap(() =>
          withProgress(() =>
            (limit ? changeGapLimit(tradeApi, order, limit) : of(undefined)).pipe(
              switchMap(() => tradeApi.transferProfit(order.orderType, order.id, request)),
              take(1),
              switchMap((receipt) => watchOrderTransferRecord(tradeApi, order, receipt, told)),
              take(1),
            ),
          ),
        ),
        tap({
          next: hear,
          error: (failure) => {
            toastTransferFailure(order, request, failure, $st);
            onOutcome?.();
          },
        }),
        map(({ status }) => status === 'success'),
      ),
    );
  };
};
