import type { AIGridStrategy, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useCallback } from 'react';
import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  expand,
  type Observable,
  of,
  retry,
  timer,
} from 'rxjs';
import { ErrorUtils } from '../../errors/ErrorUtils';
import { useHourlyQuery } from '../../shared/useHourlyQuery';

/** A busy service may have nothing to suggest: before that is believed, it is asked again. */
const SECOND_THOUGHTS_MS = [3000, 9000, 27000];

const RETRY_MS = 3000;

interface Failure {
  error: unknown;
}

/** Tells of a connection that stays lost, and goes on asking. */
const untilAnswered = <T>(question: Observable<T>): Observable<T | Failure> =>
  question.pipe(
    retry({ count: 1, delay: RETRY_MS }),
    catchError((error: unknown) =>
      concat(of({ error }), timer(RETRY_MS).pipe(concatMap(() => untilAnswered(question)))),
    ),
  );

const isFailure = (answer?: AIGridStrategy | Failure): answer is Failure =>
  answer !== undefined && 'error' in answer;

/**
 * The range and rows that the service suggests for the pair; no strategy when it has none. With an
 * error it can't be asked at present, and still will be.
 */
export function useGridAIStrategy(
  tradeAPI: Pick<TradeAPIImpl, 'requireAIStrategyWithSymbol'>,
  base: string,
  quote: string,
  market: string,
): [strategy: AIGridStrategy | undefined, loading: boolean, error: string] {
  const question = useCallback(() => {
    const ask = untilAnswered(
      defer(() => tradeAPI.requireAIStrategyWithSymbol(market, base, quote)),
    );
    let answers = 0;
    return ask.pipe(
      expand((answer) => {
        if (answer) return EMPTY;
        const pause = SECOND_THOUGHTS_MS[answers];
        answers += 1;
        return pause ? timer(pause).pipe(concatMap(() => ask)) : EMPTY;
      }),
    );
  }, [tradeAPI, market, base, quote]);
  const [answer, loading] = useHourlyQuery(question);
  if (isFailure(answer)) return [undefined, true, ErrorUtils.transErrorToMessageId(answer.error)];
  return [answer, loading, ''];
}
