import { useRef } from 'react';
import { defer, finalize, type Observable } from 'rxjs';

/**
 * Starts the work of a button, one run at a time: presses that come meanwhile do nothing. The run
 * goes on without its screen, so that its outcome is told in any case.
 */
export const useSingleRun = (onCreated: () => void) => {
  // Not a state: the next press may come before the next drawing.
  const isBusy = useRef(false);
  return (work: () => Observable<boolean>) => {
    if (isBusy.current) return;
    isBusy.current = true;
    defer(work)
      .pipe(
        finalize(() => {
          isBusy.current = false;
        }),
      )
      .subscribe({
        next: (isCreated) => {
          if (isCreated) onCreated();
        },
        error: () => {},
      });
  };
};
