import { defaultIfEmpty, type Observable, take } from 'rxjs';

/** One answer of the app, such as a token or a key; empty when it has none to give. */
export const firstText = (answers: Observable<string>): Observable<string> =>
  answers.pipe(take(1), defaultIfEmpty(''));
