export const ROW_HEIGHT = 65;

/** The style of the box around each row. */
export const rowBox = { height: ROW_HEIGHT };
