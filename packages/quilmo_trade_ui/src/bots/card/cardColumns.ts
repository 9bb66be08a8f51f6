import { StyleSheet } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { enlargedWidth } from '../../kit/text/enlargedWidth';

/** The margins and the paddings of a card, left and right. */
const CARD_INSETS = 2 * (12 + 12);
const CARD_WIDTH = Constants.screenWidth - CARD_INSETS;

/** Leaves room for a value such as +0.0001234, whose digits the browser may enlarge. */
const MIN_CELL_WIDTH = enlargedWidth(84);

/** How many values a card shows beside each other. On a usual page three have room. */
export const COLUMNS = Math.max(1, Math.min(3, Math.floor(CARD_WIDTH / MIN_CELL_WIDTH)));
/** The width of a column, less a gap to the next column. */
export const COLUMN = CARD_WIDTH / COLUMNS - 6;

/** A row of values on a card. Values that have no room beside the others follow below them. */
export const cardColumns = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: COLUMNS < 3 ? 'wrap' : 'nowrap',
    rowGap: 16,
    marginTop: 16,
  },
  cell: { flex: 1, minWidth: MIN_CELL_WIDTH },
});
