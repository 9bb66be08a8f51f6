/*
 * Renders a full-width row with an icon, a text and an arrow at the far edge. It leaves out
 * `decides`, so presses skip the repeat check that deciding buttons have.
 */
import { useColours } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native';
import arrow from '../../resource/images/arrow_right_16.png';
import { PText } from '../text/PText';
import { TouchableOpacity } from './TouchableOpacity';

interface JumpRowButtonProps {
  onPress: () => void;
  /**
   * Tinted in the text colour, so only the image's transparency shapes what is seen.
   */
  icon: ImageSourcePropType;
  text: string;
}

export const JumpRowButton = ({ onPress, icon, text }: JumpRowButtonProps) => {
  const colours = useColours();
  return (
    <TouchableOpacity onPress={onPress} style={styles.row} touchViewStyle={styles.content}>
      <Image source={icon} style={[styles.icon, { tintColor: colours.text }]} />
      <PText style={[styles.text, { color: colours.text }]}>{text}</PText>
      <Image source={arrow} style={[styles.arrow, { tintColor: colours.edge }]} />
    </TouchableOpacity>
  );
};

/**
 * `content` lets the inner gesture view fill the row. Without it, the text's `flex: 1` would have
 * no spare width with which to push the arrow to the edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', minHeight: 44 },
  content: { flex: 1 },
  icon: { width: 20, height: 20 },
  text: { flex: 1, marginHorizontal: 8, fontSize: 15 },
  arrow: { width: 16, height: 16 },
});
