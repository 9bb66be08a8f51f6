import {
  decimalText,
  ExchangeID,
  type ExchangeSymbol,
  type FormFigure,
  requestWithRetry,
  type TradeAPIImpl,
  toSymbol,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { map, type Observable } from 'rxjs';
import { ErrorUtils } from '../errors/ErrorUtils';
import { useHourlyQuery } from '../shared/useHourlyQuery';

export type FeeQueries = Pick<TradeAPIImpl, 'queryQuilmoFeeRate' | 'queryExchangeFeeRate'>;
type FeeSide = 'maker' | 'taker';

const fetchFeeRate = (
  base: string,
  quote: string,
  tradeAPI: FeeQueries,
  market: string,
  side: FeeSide,
): Observable<FormFigure> =>
  market.toLowerCase() === ExchangeID.QUILMOV2
    ? tradeAPI
        .queryQuilmoFeeRate(base, quote)
        .pipe(
          map(({ makerFeeRate, takerFeeRate }) =>
            decimalText(side === 'maker' ? makerFeeRate : takerFeeRate),
          ),
        )
    : tradeAPI.queryExchangeFeeRate(market, toSymbol(base, quote));

/** The user's fee rate for the pair. A stored rate may be emitted before the current one. */
export const queryFeeRate = (...query: Parameters<typeof fetchFeeRate>): Observable<FormFigure> =>
  requestWithRetry(() => fetchFeeRate(...query), {
    name: 'queryFeeRate_trade_lib_wrapper',
    maxRetryCount: 2,
  });

const NOT_BACK = 'not back';

/**
 * The trading fee, and the reason when it is missing: "not back" while it is loading, a message id
 * after several failures.
 */
export function useFeeRate(
  { base, quote }: Pick<ExchangeSymbol, 'base' | 'quote'>,
  tradeAPI: FeeQueries,
  market: string,
  side: FeeSide = 'maker',
): [fee: FormFigure, feeError: string] {
  const request = useMemo(
    () => () => fetchFeeRate(base, quote, tradeAPI, market, side),
    [base, quote, tradeAPI, market, side],
  );
  const [fee, , error] = useHourlyQuery(request, { name: 'useFeeRate' });
  if (error) return [fee ?? '', ErrorUtils.transErrorToMessageId(error)];
  return fee === undefined ? ['', NOT_BACK] : [fee, ''];
}
