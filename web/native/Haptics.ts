const LIGHT_IMPACT = 10;

/** The impacts of this run, for tests: desktop browsers can't vibrate. */
export const impacts: string[] = [];

export const Haptics = {
  trigger(kind: 'impactLight') {
    impacts.push(kind);
    // Before the user's first touch, browsers refuse to vibrate and log a warning.
    if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(LIGHT_IMPACT);
  },
};
