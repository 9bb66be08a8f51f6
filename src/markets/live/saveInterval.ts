/** 0 for never: phones notify an app before it goes to the background, so it can save then. */
export const SAVE_INTERVAL_MS: number = 0;
