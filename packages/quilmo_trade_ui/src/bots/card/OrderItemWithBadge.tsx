import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { textWidth } from './textWidth';

/**
 * The line heights of titles and values on a card. They are the same for all font sizes, so that
 * the texts of a row are aligned.
 */
export const LABEL_LINE = 14;
export const FIGURE_LINE = 17;
const BADGE_LINE = 10;

/** The margins and the paddings of a card, left and right. */
const CARD_INSETS = 2 * (12 + 12);
/** The width of a column: a third of the card, less a gap to the next column. */
export const COLUMN = (Constants.screenWidth - CARD_INSETS) / 3 - 6;
const TITLE_SIZE = 11;
const BADGE_SIZE = 8;
const BADGE_GAP = 4;

interface OrderItemWithBadgeProps {
  title?: string;
  badgeTitle?: string;
  titleColor?: string;
  badgeColor?: string;
  /** The maximum width of the title and the badge together. Both are scaled down to fit. */
  room?: number;
}

/** A title with a small badge in superscript, which names the coin of the value below. */
export const OrderItemWithBadge = memo(function OrderItemWithBadge({
  title: text = '',
  badgeTitle = '',
  titleColor,
  badgeColor,
  room = COLUMN,
}: OrderItemWithBadgeProps) {
  // Some titles end with a space, which was meant for the name of the coin. The badge shows that
  // name.
  const title = text.trim();
  const width = textWidth(title, TITLE_SIZE) + textWidth(badgeTitle, BADGE_SIZE);
  const scale = Math.min(1, (room - (badgeTitle ? BADGE_GAP : 0)) / width);
  return (
    <View style={styles.row}>
      <OrderCardText
        fontSize={TITLE_SIZE * scale}
        lineHeight={LABEL_LINE}
        color={titleColor}
        style={styles.title}
      >
        {title}
      </OrderCardText>
      {badgeTitle !== '' && (
        <OrderCardText
          fontSize={BADGE_SIZE * scale}
          lineHeight={BADGE_LINE}
          color={badgeColor}
          style={styles.badge}
        >
          {badgeTitle}
        </OrderCardText>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  // Keeps a title on one line when it is slightly wider than its column.
  title: { flexShrink: 0 },
  badge: { marginLeft: BADGE_GAP },
});
