/** Column widths that the rows of pairs and the column titles above them share. */
export const ROW_PADDING = 15;
export const CHANGE_WIDTH = 80;
export const STAR_WIDTH = 46;
