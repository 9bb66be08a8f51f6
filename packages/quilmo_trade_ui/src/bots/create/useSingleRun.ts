import { useRef } from 'react';
import { defer, finalize, type Observable } from 'rxjs';

/**
 * Runs the action of a button, one run at a time. During a run, further calls do nothing and return
 * false. The run continues when its screen closes, so that the result is always shown.
 */
export const useSingleRun = (onCreated?: () => void) => {
  // `isBusy` is a ref, because the next press may come before the next render.
  const isBusy = useRef(false);

  return (work: () => Observable<boolean>): boolean => {
    if (isBusy.current) return false;
    isBusy.current = true;
    defer(work)
      .pipe(
        finalize(() => {
          isBusy.current = false;
        }),
      )
      .subscribe({
        next: (isCreated) => {
          if (isCreated) onCreated?.();
        },
        // The action has shown its failure itself.
        error: () => {},
      });
    return true;
  };
};
