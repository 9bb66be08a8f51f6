/**
 * How often prices are saved; 0 for never. Phones notify an app before it goes to the background,
 * so it saves the prices then.
 */
export const SAVE_INTERVAL_MS: number = 0;
