import { useCallback, useRef } from 'react';
import { defer, EMPTY, finalize, type Observable, type ObservableInput } from 'rxjs';

/**
 * Returns a guard against a second press: `guard(() => request)` sends the request, or completes
 * without a value while an earlier one of the same guard runs. A ref remembers this, because the
 * second press can come before the next render.
 */
export function useOneAtATime() {
  const isRunning = useRef(false);
  return useCallback(
    <T>(request: () => ObservableInput<T>): Observable<T> =>
      defer(() => {
        if (isRunning.current) return EMPTY;
        isRunning.current = true;
        return defer(request).pipe(
          finalize(() => {
            isRunning.current = false;
          }),
        );
      }),
    [],
  );
}
