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

/** The user's fee rate for the pair. A stored rate may be emitted before the current one. */
export function queryFeeRate(
  base: string,
  quote: string,
  tradeAPI: FeeQueries,
  market: string,
  side: FeeSide,
): Observable<FormFigure> {
  const request = (): Observable<FormFigure> =>
    market.toLowerCase() === ExchangeID.QUILMOV2
      ? tradeAPI
          .queryQuilmoFeeRate(base, quote)
          .pipe(
            map(({ makerFeeRate, takerFeeRate }) =>
              new SafeDecimal(side === 'maker' ? makerFeeRate : takerFeeRate).toFixed(),
            ),
          )
      : tradeAPI.queryExchangeFeeRate(market, toSymbol(base, quote));
  return requestWithRetry(request, { name: 'queryFeeRate_trade_lib_wrapper', maxRetryCount: 2 });
}

const NOT_BACK = 'not back';

/**
 * The trading fee, and the reason when it is missing: "not back" while it is loading, a message id
 * after a failure. The request is repeated until it succeeds, since no grid can be created without
 * the fee.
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
    const showFailure = (error: unknown) => setFeeError(ErrorUtils.transErrorToMessageId(error));
    const subscription = requestWithRetry(
      () => queryFeeRate(base, quote, tradeAPI, market, side).pipe(tap({ error: showFailure })),
      { name: 'useFeeRate' },
    ).subscribe((rate) => {
      setFee(rate);
      setFeeError('');
    });
    return () => subscription.unsubscribe();
  }, [base, quote, tradeAPI, market, side]);

  return [fee, feeError];
}
