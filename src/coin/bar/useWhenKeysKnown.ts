import { ProgressHUD, toast } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent, useState } from 'react';
import { useAreKeysKnown } from '../../keys/useAreKeysKnown';

/** How long to wait for the user's keys before showing a network error. */
const TIMEOUT_MS = 10_000;

/**
 * Returns a function that passes its argument to `act` as soon as the user's API keys are known: at
 * once, or on a new device when the list of keys has loaded. Until then, a progress overlay blocks
 * the screen.
 */
export function useWhenKeysKnown<Choice extends string>(
  act: (choice: Choice) => void,
): (choice: Choice) => void {
  const str = useStr();
  const areKeysKnown = useAreKeysKnown();
  const [awaitedChoice, setAwaitedChoice] = useState<Choice>();

  const giveUp = useEffectEvent(() => {
    setAwaitedChoice(undefined);
    toast(str('network_error_retry_later'));
  });
  useEffect(() => {
    if (!awaitedChoice) return;
    ProgressHUD.show();
    const timer = setTimeout(() => giveUp(), TIMEOUT_MS);
    return () => {
      clearTimeout(timer);
      ProgressHUD.dismiss();
    };
  }, [awaitedChoice]);

  const actAfterWaiting = useEffectEvent((choice: Choice) => {
    setAwaitedChoice(undefined);
    act(choice);
  });
  useEffect(() => {
    if (awaitedChoice && areKeysKnown) actAfterWaiting(awaitedChoice);
  }, [awaitedChoice, areKeysKnown]);

  return (choice) => (areKeysKnown ? act(choice) : setAwaitedChoice(choice));
}
