import { isPageEnlarged } from '../../widgets/isPageEnlarged';

/** Column widths that the rows of pairs and the column titles above them share. */
export const ROW_PADDING = 15;
export const CHANGE_WIDTH = isPageEnlarged ? 64 : 80;
export const STAR_WIDTH = isPageEnlarged ? 34 : 46;
