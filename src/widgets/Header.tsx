/*
 * Lays out a header row with `HeaderLeft` on the left, the caller's view on the right and a
 * centred title. The title has a layer of its own across the full width, so it stays centred
 * however wide the two sides are.
 */
import { Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants } from '../device/Constants';
import { HeaderLeft } from '../navigation/HeaderLeft';

interface HeaderProps {
  style?: StyleProp<ViewStyle>;
  title?: string;
  rightView?: ReactNode;
}

/** The header of pages that draw their own. */
export const Header = memo(({ style, title = '', rightView }: HeaderProps) => {
  const styles = useStyle(createStyles);
  return (
    <View style={[styles.row, style]}>
      <View style={styles.titleBox}>
        <Text
          style={styles.title}
          accessibilityRole="header"
          numberOfLines={1}
          ellipsizeMode="middle"
        >
          {title}
        </Text>
      </View>
      <HeaderLeft />
      {rightView}
    </View>
  );
});

/**
 * `titleBox` is outside the row's flow, so `space-between` parts only the other views. Its padding
 * keeps 56 points free on both sides: in a row 360 wide, the title gets 248 before it is
 * shortened.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      height: 46,
    },
    titleBox: {
      ...StyleSheet.absoluteFill,
      justifyContent: 'center',
      paddingHorizontal: 56,
      pointerEvents: 'none',
    },
    title: {
      fontSize: 17,
      fontWeight: Constants.bold,
      textAlign: 'center',
      color: theme.colorTextAccent,
    },
  });
