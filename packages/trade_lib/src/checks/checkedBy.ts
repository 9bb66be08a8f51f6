import { map, type OperatorFunction } from 'rxjs';

/**
 * Emits a server's data only if it is valid. Otherwise fails, so that the request counts as failed
 * and is repeated.
 */
export const checkedBy = <T>(isValid: (data: unknown) => data is T): OperatorFunction<unknown, T> =>
  map((data) => {
    if (!isValid(data)) throw 'the answer holds no valid data';
    return data;
  });
