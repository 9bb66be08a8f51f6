export const ROW_HEIGHT = 65;

/**
 * `contain: strict` stops browsers from laying out the whole page when a price in one row changes.
 */
export const rowBox = { height: ROW_HEIGHT, contain: 'strict' };
