import {
  decimalText,
  ExchangeID,
  type ExchangeSymbol,
  type FormFigure,
  requestWithRetry,
  type TradeAPIImpl,
  toSymbol,
} from '@kestrelvane/trade_lib';
import { useContext, useEffect, useMemo, useState } from 'react';
import { map, type Observable, tap } from 'rxjs';
import { ErrorUtils } from '../errors/ErrorUtils';
import { FormVisibleContext } from '../shared/FormVisibleContext';
import { useHourlyRefresh } from '../shared/useHourlyQuery';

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
              decimalText(side === 'maker' ? makerFeeRate : takerFeeRate),
            ),
          )
      : tradeAPI.queryExchangeFeeRate(market, toSymbol(base, quote));
  return requestWithRetry(request, { name: 'queryFeeRate_trade_lib_wrapper', maxRetryCount: 2 });
}

const NOT_BACK = 'not back';

interface LastFee {
  /** The request that the fee belongs to. */
  request: () => Observable<FormFigure>;
  fee: FormFigure;
  feeError: string;
}

/**
 * The trading fee, and the reason when it is missing: "not back" while it is loading, a message id
 * after a failure. While the form is visible, the request is repeated until it succeeds, since no
 * grid can be created without the fee. The fee of another pair or API key is never returned: an old
 * grid would use it for good.
 */
export function useFeeRate(
  { base, quote }: Pick<ExchangeSymbol, 'base' | 'quote'>,
  tradeAPI: FeeQueries,
  market: string,
  side: FeeSide = 'maker',
): [fee: FormFigure, feeError: string] {
  const isVisible = useContext(FormVisibleContext);
  const [lastFee, setLastFee] = useState<LastFee>();
  const requestedAt = useHourlyRefresh();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a fee that is too old is requested again
  const request = useMemo(
    () => () => queryFeeRate(base, quote, tradeAPI, market, side),
    [base, quote, tradeAPI, market, side, requestedAt],
  );
  const currentFee = lastFee?.request === request ? lastFee : undefined;
  const isWaiting = !isVisible && currentFee?.feeError !== '';

  useEffect(() => {
    if (isWaiting) return undefined;
    let fee: FormFigure = '';
    const showFailure = (error: unknown) =>
      setLastFee({ request, fee, feeError: ErrorUtils.transErrorToMessageId(error) });
    const subscription = requestWithRetry(() => request().pipe(tap({ error: showFailure })), {
      name: 'useFeeRate',
    }).subscribe((rate) => {
      fee = rate;
      setLastFee({ request, fee, feeError: '' });
    });
    return () => subscription.unsubscribe();
  }, [request, isWaiting]);

  return currentFee ? [currentFee.fee, currentFee.feeError] : ['', NOT_BACK];
}
