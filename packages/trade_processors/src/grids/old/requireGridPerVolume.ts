import {
  decimalText,
  type ExchangeSymbol,
  type FormFigure,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { catchError, type Observable, throwError } from 'rxjs';
import { failureText } from '../../errors/failureText';
import { TradeErrorConstants as texts } from '../../errors/TradeErrorConstants';
import { isGridCount } from './checkBalanceEnoughRequest';

/**
 * The maximum fraction of the balance that is invested: the price may move while the bot starts, so
 * a part must remain free.
 */
const MAX_FRACTION = 0.95;

/**
 * The quantity that each grid can trade when a fraction of the balance is invested; -1 when the
 * service refuses. The stream fails with the user's message.
 */
export function requireGridPerVolume(
  tradeAPI: Pick<TradeAPIImpl, 'requireGridPervolume'>,
  top: number,
  bottom: number,
  count: number,
  symbol: ExchangeSymbol,
  fraction: number,
  baseBalance: number,
  quoteBalance: number,
  market: string,
  str: Str,
): Observable<FormFigure> {
  const fail = (text: string) => throwError(() => text);
  if (fraction > MAX_FRACTION) return fail(texts.girdAmountPercentRatherThan95(str));
  if (!top || !bottom) return fail(texts.inputPriceRange(str));
  if (!count) return fail(texts.inputGridCount(str));
  if (bottom >= top) return fail(texts.gridLowNeedLowerThanHigh(str));
  if (!isGridCount(count)) return fail(texts.gridCount99RangeError(str));
  if (!baseBalance && !quoteBalance) return fail(texts.balanceNotEnough(str));

  const fetchVolume = () =>
    tradeAPI.requireGridPervolume({
      balance_percent: decimalText(fraction),
      got_base_amount: decimalText(baseBalance),
      got_quote_amount: decimalText(quoteBalance),
      market,
      base: symbol.base,
      quote: symbol.quote,
      top,
      bottom,
      row_cnt: count,
      per_volume: 0,
      precision: symbol.precision ?? 4,
      limits: symbol.limit,
    });
  return requestWithRetry(fetchVolume, { maxRetryCount: 3 }).pipe(
    catchError((failure: unknown) => fail(failureText(failure, str))),
  );
}
