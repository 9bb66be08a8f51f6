import { StyleSheet, View } from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';

/** Labels of one row stand on one line, whatever their sizes, and so do the figures below them. */
export const LABEL_LINE = 14;

interface OrderItemWithBadgeProps {
  title?: string;
  badgeTitle?: string;
  titleColor?: string;
  badgeColor?: string;
}

/** A label with a small mark beside it, high up like an exponent: the coin of the figure below. */
export const OrderItemWithBadge = ({
  title,
  badgeTitle,
  titleColor,
  badgeColor,
}: OrderItemWithBadgeProps) => (
  <View style={styles.row}>
    <OrderCardText fontSize={11} lineHeight={LABEL_LINE} color={titleColor} style={styles.title}>
      {title}
    </OrderCardText>
    <OrderCardText fontSize={8} color={badgeColor} style={styles.badge}>
      {badgeTitle}
    </OrderCardText>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start' },
  // A title that is a little too wide for its column stays in one line.
  title: { flexShrink: 0 },
  badge: { marginLeft: 4 },
});
