export const ROW_HEIGHT = 65;

/** A browser would lay out and paint all rows that are drawn ahead whenever one of them changes. */
export const rowBox = { height: ROW_HEIGHT, contentVisibility: 'auto' };
