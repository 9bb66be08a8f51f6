import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { COLUMN } from './cardColumns';
import { textWidth } from './textWidth';

/**
 * The line heights of titles and values on a card. They are the same for all font sizes, so that
 * the texts of a row are aligned.
 */
export const LABEL_LINE = 14;
export const FIGURE_LINE = 17;
const BADGE_LINE = 10;

const TITLE_SIZE = 11;
const BADGE_SIZE = 8;
const BADGE_GAP = 4;

/**
 * Whether the browser enlarges the letters of titles. Long ones can't be scaled down then, and take
 * several lines.
 */
export const areTitlesEnlarged = Constants.minFontSize > BADGE_SIZE;

interface OrderItemWithBadgeProps {
  title?: string;
  badgeTitle?: string;
  titleColor?: string;
  badgeColor?: string;
  /**
   * The maximum width of the title and the badge together. Both are scaled down to fit, or take
   * several lines.
   */
  room?: number;
  /** Aligns the lines at the right. */
  isAtEnd?: boolean;
}

/** A title with a small badge in superscript, which names the coin of the value below. */
export const OrderItemWithBadge = memo(function OrderItemWithBadge({
  title: text = '',
  badgeTitle = '',
  titleColor,
  badgeColor,
  room = COLUMN,
  isAtEnd,
}: OrderItemWithBadgeProps) {
  // Some titles end with a space, which was meant for the name of the coin. The badge shows that
  // name.
  const title = text.trim();
  const width = textWidth(title, TITLE_SIZE) + textWidth(badgeTitle, BADGE_SIZE);
  const scale = areTitlesEnlarged ? 1 : Math.min(1, (room - (badgeTitle ? BADGE_GAP : 0)) / width);
  return (
    <View
      style={[
        styles.row,
        areTitlesEnlarged && [styles.lines, { maxWidth: room }, isAtEnd && styles.atEnd],
      ]}
    >
      <OrderCardText
        fontSize={TITLE_SIZE * scale}
        lineHeight={LABEL_LINE}
        color={titleColor}
        textAlign={isAtEnd ? 'right' : undefined}
        style={styles.title}
      >
        {title}
      </OrderCardText>
      {badgeTitle !== '' && (
        <OrderCardText fontSize={BADGE_SIZE * scale} lineHeight={BADGE_LINE} color={badgeColor}>
          {badgeTitle}
        </OrderCardText>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', columnGap: BADGE_GAP },
  lines: { flexShrink: 1, flexWrap: 'wrap' },
  atEnd: { justifyContent: 'flex-end' },
  // Keeps a scaled title on one line when it is slightly wider than its column.
  title: { flexShrink: areTitlesEnlarged ? 1 : 0 },
});
