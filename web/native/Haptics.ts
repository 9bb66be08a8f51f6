const LIGHT_IMPACT = 10;

/** The impacts of this run, for tests: no browser on a desk moves. */
export const impacts: string[] = [];

export const Haptics = {
  trigger(kind: 'impactLight') {
    impacts.push(kind);
    // Before the first touch browsers refuse, and complain on the console.
    if (navigator.userActivation?.hasBeenActive) navigator.vibrate?.(LIGHT_IMPACT);
  },
};
