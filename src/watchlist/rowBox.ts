export const ROW_HEIGHT = 65;

/** The style of the box around each row of a watchlist. */
export const rowBox = { height: ROW_HEIGHT };
