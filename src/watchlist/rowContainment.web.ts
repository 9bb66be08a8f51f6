/** Stops browsers from laying out the whole page when a price in one row changes. */
export const rowContainment = { contain: 'strict' };
