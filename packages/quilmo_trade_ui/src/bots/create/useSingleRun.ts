import { isAnswerLost } from '@kestrelvane/trade_lib';
import { useRef } from 'react';
import { defer, finalize, type Observable } from 'rxjs';
import { shieldTaps } from '../../kit/widgets/ClosingShield';

/**
 * After a lost answer the bot may exist already: quick further taps must not create a second one.
 */
const QUICK_TAPS_MS = 700;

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
    let mayExist = false;
    const release = () => {
      isBusy.current = false;
    };
    defer(work)
      .pipe(finalize(() => (mayExist ? setTimeout(release, QUICK_TAPS_MS) : release())))
      .subscribe({
        next: (isCreated) => {
          if (!isCreated) return;
          onCreated();
          // The form is empty now: a further quick tap would complain of missing figures, over the
          // message that the bot was created.
          shieldTaps();
        },
        error: (error: unknown) => {
          mayExist = isAnswerLost(error);
        },
      });
    return true;
  };
};
