/** A closing page drops the writes that it begins. */
export const SAVE_EVERY_MS: number = 10_000;
