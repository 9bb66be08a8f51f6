import { ErrorGenerate } from '@kestrelvane/trade_lib';
import { defer, type Observable, throwError, timeout } from 'rxjs';
import i18n from '../messages/I18nWrapper';

const PATIENCE_MS = 20_000;

/** For requests that cover the screen: a connection can die without a word. */
export const inTime = <T>(request: () => Observable<T>, patience = PATIENCE_MS): Observable<T> =>
  defer(request).pipe(
    timeout({
      first: patience,
      with: () =>
        throwError(() =>
          ErrorGenerate.generateError('ETIMEDOUT', i18n.strings('network_error_retry_later')),
        ),
    }),
  );
