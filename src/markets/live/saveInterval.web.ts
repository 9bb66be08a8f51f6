/** Browsers drop writes that a closing page begins, so prices are saved regularly. */
export const SAVE_INTERVAL_MS: number = 10_000;
