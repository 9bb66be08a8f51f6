import { catchError, type Observable, of, throwError } from 'rxjs';
import { isAnswerLost } from '../errors/refusal';

/**
 * Takes a refusal for an answer. Without any answer the question fails: a lost connection says
 * nothing about balances and limits.
 */
export const catchRefusal =
  <Refused>(read: (failure: unknown) => Refused) =>
  <Answer>(answers: Observable<Answer>): Observable<Answer | Refused> =>
    answers.pipe(
      catchError((failure: unknown) =>
        isAnswerLost(failure) ? throwError(() => failure) : of(read(failure)),
      ),
    );
