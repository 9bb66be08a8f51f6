import { catchError, type Observable, of, throwError } from 'rxjs';
import { isAnswerLost } from '../errors/refusal';

/**
 * Converts the error of a rejected request into a value. Fails when the response was lost: then
 * nobody knows how the service would have answered.
 */
export const catchRefusal =
  <Refused>(read: (failure: unknown) => Refused) =>
  <Answer>(answers: Observable<Answer>): Observable<Answer | Refused> =>
    answers.pipe(
      catchError((failure: unknown) =>
        isAnswerLost(failure) ? throwError(() => failure) : of(read(failure)),
      ),
    );
