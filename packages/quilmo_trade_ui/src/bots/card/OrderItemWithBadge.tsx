import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { textWidth } from './textWidth';

/** Labels of one row stand on one line, whatever their sizes, and so do the figures below them. */
export const LABEL_LINE = 14;
export const FIGURE_LINE = 17;
const BADGE_LINE = 10;

/** A third of a card, with some air to the next one. */
export const COLUMN = (Constants.screenWidth - 48) / 3 - 6;
const TITLE_SIZE = 11;
const BADGE_SIZE = 8;
const BADGE_GAP = 4;

interface OrderItemWithBadgeProps {
  title?: string;
  badgeTitle?: string;
  titleColor?: string;
  badgeColor?: string;
  /** How wide both may be together; on narrow phones they get smaller. */
  room?: number;
}

/** A label with a small mark beside it, high up like an exponent: the coin of the figure below. */
export const OrderItemWithBadge = memo(function OrderItemWithBadge({
  title: text = '',
  badgeTitle = '',
  titleColor,
  badgeColor,
  room = COLUMN,
}: OrderItemWithBadgeProps) {
  // Some titles have a place for the coin, which the mark tells in its stead.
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
  // A title that is a little too wide for its column stays in one line.
  title: { flexShrink: 0 },
  badge: { marginLeft: BADGE_GAP },
});
