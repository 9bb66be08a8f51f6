export const ROW_HEIGHT = 65;

/** A browser would lay out the whole page whenever a price in one row changes. */
export const rowBox = { height: ROW_HEIGHT, contain: 'strict' };
