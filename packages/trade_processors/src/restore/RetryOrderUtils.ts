import type { BalanceItem, ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { type Observable, of } from 'rxjs';

/** Whether a stopped bot may start again, and what its owner has to know. */
export interface RestoreCheckResult {
  result: boolean;
  msg?: string;
}

/** The balances of the account that a key trades with, again and again. */
export type TradeBalanceSource = () => Observable<
  readonly Pick<BalanceItem, 'currency' | 'available'>[]
>;

const checkGridOrderRestore = (
  _order: ExchangeOrder,
  _tradeApi: TradeAPIImpl,
  _balances: TradeBalanceSource,
  _$st: Str,
  _market: string,
): Observable<RestoreCheckResult> => of({ result: false });

const checkDCAOrderRestore = (
  _order: ExchangeOrder,
  _tradeApi: TradeAPIImpl,
  _balances: TradeBalanceSource,
  _market: string,
  _$st: Str,
): Observable<RestoreCheckResult> => of({ result: false });

/** Whether a bot that its service has stopped could be created anew with the same parameters. */
export const RetryOrderUtils = {
  checkGridOrderRestore,
  checkDCAOrderRestore,
  checkTWAPOrderRestore: checkDCAOrderRestore,
} as const;
