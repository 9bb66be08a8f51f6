/*
 * Draws one pressable row of an action sheet: an icon, a title that fills the free width, and an
 * arrow at the end. It keeps no state and doesn't close the sheet; whatever a press should do,
 * including the closing, has to be part of `onPress`.
 */
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, Pressable, StyleSheet } from 'react-native';
import arrowIcon from '../../images/icon/ic_right.png';

interface ApiKeyActionItemViewProps {
  icon: ImageSourcePropType;
  title: string;
  /** The colour of icon and title. Only set for actions that can't be undone. */
  tintColor?: string;
  onPress: () => void;
}

export const ApiKeyActionItemView = ({
  icon,
  title,
  tintColor,
  onPress,
}: ApiKeyActionItemViewProps) => {
  const styles = useStyle(createStyles);
  // Icon and title share this colour. Without `tintColor` it's the title's own colour, so the icon
  // follows the theme, too.
  const color = tintColor ?? styles.title.color;
  return (
    <Pressable style={styles.row} role="button" onPress={onPress}>
      <Image source={icon} style={styles.icon} tintColor={color} />
      <Text style={[styles.title, { color }]}>{title}</Text>
      <Image source={arrowIcon} style={styles.arrow} />
    </Pressable>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', height: 60 },
    icon: { width: 20, height: 20 },
    title: { flex: 1, marginHorizontal: 12, fontSize: 15, color: coloursOf(theme).text },
    arrow: { width: 16, height: 16 },
  });
