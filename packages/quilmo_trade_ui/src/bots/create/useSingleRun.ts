import { useRef } from 'react';
import { defer, finalize, type Observable } from 'rxjs';
import { shieldTaps } from '../../kit/widgets/ClosingShield';

/**
 * Starts the work of a button, one run at a time: presses that come meanwhile do nothing, and are
 * told so by a false. The run goes on without its screen, so that its outcome is told in any case.
 */
export const useSingleRun = (onCreated: () => void) => {
  // Not a state: the next press may come before the next drawing.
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
          if (!isCreated) return;
          onCreated();
          // The last of several quick taps would ask for the figures that have just been used,
          // over the word that there is something new.
          shieldTaps();
        },
        error: () => {},
      });
    return true;
  };
};
