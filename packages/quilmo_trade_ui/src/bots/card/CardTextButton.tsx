import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { useHiddenIfCovered } from '../../kit/widgets/Coverable';

interface CardTextButtonProps {
  text: string;
  color: string;
  fontSize?: number;
  /** What screen readers read. It must begin with the text. */
  label?: string;
  hitSlop?: number;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

/** A button on a bot's card that shows only its text. */
export const CardTextButton = ({
  text,
  color,
  fontSize = 11,
  label,
  hitSlop = 12,
  style,
  onPress,
}: CardTextButtonProps) => (
  <Pressable
    {...useHiddenIfCovered()}
    role="button"
    aria-label={label}
    hitSlop={hitSlop}
    style={({ pressed }) => [style, pressed && styles.pressed]}
    onPress={onPress}
  >
    <OrderCardText fontSize={fontSize} color={color}>
      {text}
    </OrderCardText>
  </Pressable>
);

const styles = StyleSheet.create({ pressed: { opacity: 0.2 } });
