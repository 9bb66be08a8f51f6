const LIGHT_IMPACT = 10;

/**
 * The vibrations that the app has triggered in this run, for tests: desktop browsers can't vibrate.
 */
export const impacts: string[] = [];

export const Haptics = {
  trigger(kind: 'impactLight') {
    impacts.push(kind);
    // Vibrates only after the user's first touch: before, browsers refuse to vibrate and log a
    // warning.
    if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(LIGHT_IMPACT);
  },
};
