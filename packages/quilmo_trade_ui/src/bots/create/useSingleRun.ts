import { isAnswerLost } from '@kestrelvane/trade_lib';
import { useRef } from 'react';
import { defer, finalize, type Observable } from 'rxjs';
import { shieldTaps } from '../../kit/widgets/ClosingShield';
import { REPEAT_PAUSE_MS } from '../../kit/widgets/quietTime';

/**
 * Runs the action of a button, one run at a time. During a run, further calls do nothing and return
 * false. The run continues when its screen closes, so that the result is always shown.
 */
export const useSingleRun = (onCreated?: () => void) => {
  // `isBusy` is a ref, because the next press may come before the next render.
  const isBusy = useRef(false);
  const pauseTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const release = () => {
    isBusy.current = false;
    pauseTimer.current = undefined;
  };
  const startPause = () => {
    clearTimeout(pauseTimer.current);
    pauseTimer.current = setTimeout(release, REPEAT_PAUSE_MS);
  };

  return (work: () => Observable<boolean>): boolean => {
    // The user has to pause, not only to wait.
    if (pauseTimer.current !== undefined) startPause();
    if (isBusy.current) return false;
    isBusy.current = true;
    let mayExist = false;
    // After a lost response, the bot may exist already. No shield catches the further presses of screen
    // readers on phones: they press the button itself, not its place.
    defer(work)
      .pipe(finalize(() => (mayExist ? startPause() : release())))
      .subscribe({
        next: (isCreated) => {
          if (!isCreated) return;
          onCreated?.();
          // The bot was created, and the form is empty again. Another quick tap would show an error
          // about missing inputs, which would hide the success message.
          shieldTaps();
        },
        error: (error: unknown) => {
          mayExist = isAnswerLost(error);
        },
      });
    return true;
  };
};
