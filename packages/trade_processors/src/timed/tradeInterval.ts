/** Seconds between two trades of a TWAP bot. */
export const TWAP_TRADE_TIME_INTERVAL = 600;
