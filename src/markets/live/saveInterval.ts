/** A phone tells an app in time that it leaves the screen, so nothing need be saved before. */
export const SAVE_INTERVAL_MS: number = 0;
