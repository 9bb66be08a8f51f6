/*
 * Draws a header row with the back button at the left, an optional view at the right and the title
 * in the middle. The title is laid over the row instead of sharing its space, so its centre
 * doesn't shift with the width of the side controls. In a row 360 wide, the insets of 56 leave it
 * 248.
 */
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants } from '../device/Constants';
import { HeaderLeft } from './HeaderLeft';

interface HeaderProps {
  style?: StyleProp<ViewStyle>;
  /**
   * A string gets the title's text style and is cut in the middle when too long. Other nodes are
   * drawn as they are.
   */
  title?: ReactNode;
  rightView?: ReactNode;
}

export const Header = memo(({ style, title, rightView }: HeaderProps) => {
  const styles = useStyle(createStyles);
  return (
    <View style={[styles.row, style]}>
      <View style={styles.title} pointerEvents="box-none">
        {title && typeof title === 'string' ? (
          <Text style={styles.titleText} role="heading" numberOfLines={1} ellipsizeMode="middle">
            {title}
          </Text>
        ) : (
          title || null
        )}
      </View>
      <HeaderLeft />
      {rightView}
    </View>
  );
});

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      height: 46,
    },
    title: {
      ...StyleSheet.absoluteFill,
      left: 56,
      right: 56,
      alignItems: 'center',
      justifyContent: 'center',
    },
    titleText: {
      fontSize: 17,
      lineHeight: 24,
      fontWeight: Constants.bold,
      color: coloursOf(theme).text,
    },
  });
