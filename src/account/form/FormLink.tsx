/*
 * Shows a centred text link whose touch area is larger than its words.
 */
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { Pressable, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';

export const FormLink = ({ text, onPress }: { text: string; onPress: () => void }) => {
  const styles = useStyle(createStyles);
  return (
    <Pressable style={styles.touchArea} role="link" onPress={onPress}>
      <Text style={styles.text}>{text}</Text>
    </Pressable>
  );
};

/**
 * One line of text is 20 high, but the area is at least 44. It is a minimum, so that a long text
 * can wrap: three lines make it 60.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    touchArea: {
      alignSelf: 'center',
      justifyContent: 'center',
      minHeight: 44,
      paddingHorizontal: 12,
    },
    text: {
      fontSize: 14,
      lineHeight: 20,
      fontWeight: Constants.bold,
      textAlign: 'center',
      color: coloursOf(theme).textSoft,
    },
  });
