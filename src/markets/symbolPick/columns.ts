/** The pairs stand in columns under the titles that sort them. */
export const ROW_PADDING = 15;
export const CHANGE_WIDTH = 80;
export const STAR_WIDTH = 46;
