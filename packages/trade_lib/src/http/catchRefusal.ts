import { catchError, type Observable, of, throwError } from 'rxjs';
import { isAnswerLost } from '../errors/refusal';

/**
 * Converts the error of a rejected request into a value. Fails when the answer was lost: a broken
 * connection says nothing about balances and limits.
 */
export const catchRefusal =
  <Refused>(read: (failure: unknown) => Refused) =>
  <Answer>(answers: Observable<Answer>): Observable<Answer | Refused> =>
    answers.pipe(
      catchError((failure: unknown) =>
        isAnswerLost(failure) ? throwError(() => failure) : of(read(failure)),
      ),
    );
