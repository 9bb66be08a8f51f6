import type { GridParam } from '@kestrelvane/trade_lib';
import { failureText, GridUtils } from '@kestrelvane/trade_processors';
import { catchError, concatMap, defer, EMPTY, filter, map, type Observable, of } from 'rxjs';
import { ask } from '../../../kit/dialogs/ask';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { createBot } from '../../create/createBot';

/**
 * Checks whether the user has enough of both coins for the grid. If not, asks whether the bot may
 * buy or sell coins first. Emits true when the creation may go on, and nothing otherwise.
 */
const confirmBalance = (form: BaseTradingProps, { high, low, amount, number }: GridParam) => {
  const { $st, symbol, market, tradeAPI, balance, ticker } = form;
  const balances = [balance.baseAvailable, balance.quoteAvailable] as const;
  return withProgress(() =>
    GridUtils.checkGridBalance(symbol, ...balances, high, low, amount, number, tradeAPI, market),
  ).pipe(
    catchError((error: unknown) => {
      toast(failureText(error, $st));
      return EMPTY;
    }),
    concatMap((need) => {
      const { canCreate, error, needBalance, balanceMsg } = GridUtils.processCheckGridBalanceResult(
        need,
        symbol,
        ...balances,
        tradeAPI,
        $st,
        ticker.latest,
      );
      if (!canCreate) {
        toast(error);
        return EMPTY;
      }
      if (!needBalance) return of(true);
      return ask({
        title: $st('warning'),
        content: balanceMsg,
        yes: $st('button_confirm'),
      });
    }),
    filter(Boolean),
  );
};

/**
 * Creates an old grid after all checks. Emits true for a new bot, and nothing when a check or the
 * user ends the creation.
 */
export const createOldGrid = (form: BaseTradingProps, gridParam: GridParam): Observable<boolean> =>
  defer(() => confirmBalance(form, gridParam)).pipe(
    concatMap(() => withProgress(() => createBot(form, { gridParam }))),
    map(() => true),
  );
