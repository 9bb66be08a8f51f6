export const ROW_HEIGHT = 65;

/**
 * The style of the box around each row of a watchlist. `contain: strict` stops browsers from laying
 * out the whole page when a price in one row changes.
 */
export const rowBox = { height: ROW_HEIGHT, contain: 'strict' };
