/** A closing page drops the writes that it begins. */
export const SAVE_INTERVAL_MS: number = 10_000;
