export const ROW_HEIGHT = 65;

/** The size of a row's place. */
export const rowBox = { height: ROW_HEIGHT };
