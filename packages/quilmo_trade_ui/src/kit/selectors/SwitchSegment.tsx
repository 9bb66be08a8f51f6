/*
 * Draws one pressable title and reports its presses; the parent decides whether it is chosen and
 * which text style shows that.
 */
import { Pressable, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { PText } from '../text/PText';

interface SwitchSegmentProps {
  title: string;
  isChosen: boolean;
  onPress: () => void;
  textStyle: StyleProp<TextStyle>;
}

/** One of the equal touch areas of a segmented switch. */
export const SwitchSegment = ({ title, isChosen, onPress, textStyle }: SwitchSegmentProps) => (
  <Pressable
    role="radio"
    aria-checked={isChosen}
    onPress={onPress}
    hitSlop={{ top: 6, bottom: 6 }}
    style={styles.segment}
  >
    <PText numberOfLines={1} style={textStyle}>
      {title}
    </PText>
  </Pressable>
);

/**
 * `flex: 1` gives neighbouring segments equal widths whatever the length of their titles.
 */
const styles = StyleSheet.create({
  segment: { flex: 1, height: '100%', alignItems: 'center', justifyContent: 'center' },
});
