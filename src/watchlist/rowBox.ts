export const ROW_HEIGHT = 65;

/** The outer size of a row, and what spares the platform work on rows out of sight. */
export const rowBox = { height: ROW_HEIGHT };
