import { firstValueFrom, type Observable } from 'rxjs';

/** What a stream fails with; one that delivers is a failure of the test. */
export const failureOf = (stream: Observable<unknown>): Promise<unknown> =>
  firstValueFrom(stream).then(
    (value) => Promise.reject(new Error(`delivered ${JSON.stringify(value)}`)),
    (error: unknown) => error,
  );
