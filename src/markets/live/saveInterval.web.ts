/**
 * How often prices are saved. Browsers drop writes that a closing page begins, so the app must save
 * regularly.
 */
export const SAVE_INTERVAL_MS: number = 10_000;
