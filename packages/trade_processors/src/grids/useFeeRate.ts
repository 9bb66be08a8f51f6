import {
  ExchangeID,
  type ExchangeSymbol,
  type FormFigure,
  requestWithRetry,
  SafeDecimal,
  type TradeAPIImpl,
  toSymbol,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { map, type Observable, tap } from 'rxjs';
import { ErrorUtils } from '../errors/ErrorUtils';

export type FeeQueries = Pick<TradeAPIImpl, 'queryQuilmoFeeRate' | 'queryExchangeFeeRate'>;
type FeeSide = 'maker' | 'taker';

/** The user's own rate for the pair. An answer of last time may come first, a fresh one after it. */
export function queryFeeRate(
  base: string,
  quote: string,
  tradeAPI: FeeQueries,
  market: string,
  side: FeeSide,
): Observable<FormFigure> {
  const query = (): Observable<FormFigure> =>
    market.toLowerCase() === ExchangeID.QUILMOV2
      ? tradeAPI
          .queryQuilmoFeeRate(base, quote)
          .pipe(
            map(({ makerFeeRate, takerFeeRate }) =>
              new SafeDecimal(side === 'maker' ? makerFeeRate : takerFeeRate).toFixed(),
            ),
          )
      : tradeAPI.queryExchangeFeeRate(market, toSymbol(base, quote));
  return requestWithRetry(query, { name: 'queryFeeRate_trade_lib_wrapper', maxRetryCount: 2 });
}

const NOT_BACK = 'not back';

/**
 * The fee and why there is none: "not back" while the question runs, "" once it is answered. Nothing
 * can be created without a fee, and a form outlives many a lost connection: so it is asked for until
 * it comes.
 */
export function useFeeRate(
  { base, quote }: Pick<ExchangeSymbol, 'base' | 'quote'>,
  tradeAPI: FeeQueries,
  market: string,
  side: FeeSide = 'maker',
): [fee: FormFigure, feeError: string] {
  const [fee, setFee] = useState<FormFigure>('');
  const [feeError, setFeeError] = useState(NOT_BACK);

  useEffect(() => {
    setFeeError(NOT_BACK);
    const tellWhy = (error: unknown) => setFeeError(ErrorUtils.transErrorToMessageId(error));
    const query = requestWithRetry(
      () => queryFeeRate(base, quote, tradeAPI, market, side).pipe(tap({ error: tellWhy })),
      { name: 'useFeeRate' },
    ).subscribe((answer) => {
      setFee(answer);
      setFeeError('');
    });
    return () => query.unsubscribe();
  }, [base, quote, tradeAPI, market, side]);

  return [fee, feeError];
}
