/** The smallest value, in quote coins, of an order that opens a position. */
export const BINANCE_SWAP_MIN_INVEST = 5;
