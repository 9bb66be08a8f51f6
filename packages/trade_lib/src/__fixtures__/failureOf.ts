import { firstValueFrom, type Observable } from 'rxjs';

/**
 * Resolves to the error of a stream. Rejects, so that the test fails, if the stream emits a value.
 */
export const failureOf = (stream: Observable<unknown>): Promise<unknown> =>
  firstValueFrom(stream).then(
    (value) => Promise.reject(new Error(`delivered ${JSON.stringify(value)}`)),
    (error: unknown) => error,
  );
