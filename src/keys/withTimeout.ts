import { ErrorGenerate, markLostAnswer } from '@kestrelvane/trade_lib';
import { defer, type Observable, throwError, timeout } from 'rxjs';
import i18n from '../messages/I18nWrapper';

const TIMEOUT_MS = 20_000;

/**
 * Lets a request fail after a time limit. Needed when a request blocks the screen: a dead
 * connection may never report an error.
 */
export const withTimeout = <T>(
  request: () => Observable<T>,
  timeoutMs = TIMEOUT_MS,
): Observable<T> =>
  defer(request).pipe(
    timeout({
      first: timeoutMs,
      with: () =>
        throwError(() =>
          markLostAnswer(
            ErrorGenerate.generateError('ETIMEDOUT', i18n.strings('network_error_retry_later')),
          ),
        ),
    }),
  );
