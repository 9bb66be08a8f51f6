import { isAnswerLost } from '@kestrelvane/trade_lib';
import { useRef } from 'react';
import { defer, finalize, type Observable } from 'rxjs';
import { shieldTaps } from '../../kit/widgets/ClosingShield';

/**
 * How long further taps are ignored after a lost response: the bot may exist already, and a quick
 * second tap must not create another one.
 */
const QUICK_TAPS_MS = 700;

/**
 * Runs the action of a button, one run at a time. During a run, further calls do nothing and return
 * false. The run continues when its screen closes, so that the result is always shown.
 */
export const useSingleRun = (onCreated: () => void) => {
  // `isBusy` is a ref, because the next press may come before the next render.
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
          // The form is empty now: an error about missing inputs after another quick tap would
          // cover the message that the bot was created.
          shieldTaps();
        },
        error: (error: unknown) => {
          mayExist = isAnswerLost(error);
        },
      });
    return true;
  };
};
