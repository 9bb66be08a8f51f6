/**
 * The default colours of rising and falling prices; an app's theme may replace them. The user
 * chooses whether green or red means rising.
 */
export const TICKER_COLOR_GREEN = '#00B070';
export const TICKER_COLOR_RED = '#F04848';
export const TICKER_COLOR_GREEN_DARK = '#009E64';
export const TICKER_COLOR_RED_DARK = '#D03939';
export const TICKER_GRADIENT_COLOR_GREEN_START = '#3ED4A5';
export const TICKER_GRADIENT_COLOR_GREEN_END = '#37C3B0';
export const TICKER_GRADIENT_COLOR_RED_START = '#FF6A5B';
export const TICKER_GRADIENT_COLOR_RED_END = '#EF534F';
