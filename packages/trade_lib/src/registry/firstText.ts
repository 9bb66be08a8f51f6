import { defaultIfEmpty, type Observable, take } from 'rxjs';

/** The first text of a stream, such as a token; "" when the stream ends without one. */
export const firstText = (answers: Observable<string>): Observable<string> =>
  answers.pipe(take(1), defaultIfEmpty(''));
