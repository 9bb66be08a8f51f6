import { Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import type { NativeStackHeaderProps } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants } from '../device/Constants';
import { HeaderLeft } from './HeaderLeft';

const HEADER_HEIGHT = 46;

interface HeaderBarProps {
  title?: ReactNode;
  right?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** Back button, centred title and room for a control at the right, below the status bar. */
export const HeaderBar = ({ title, right, style }: HeaderBarProps) => {
  const styles = useStyle(createStyles);
  return (
    <View style={[styles.bar, style]}>
      <View style={styles.title} pointerEvents="box-none">
        {title && typeof title === 'string' ? (
          <Text style={styles.titleText} numberOfLines={1} accessibilityRole="header">
            {title}
          </Text>
        ) : (
          title || null
        )}
      </View>
      <HeaderLeft />
      {right}
    </View>
  );
};

/**
 * Draws the header of a stack route from its options. The platform's own headers have fixed
 * heights, and the app's are as high on every phone.
 */
export const StackHeader = ({ options }: NativeStackHeaderProps) => {
  const { title, headerTitle, headerRight, headerStyle } = options;
  const shownTitle =
    typeof headerTitle === 'function'
      ? headerTitle({ children: title ?? '' })
      : (headerTitle ?? title);
  return (
    <HeaderBar
      title={shownTitle}
      right={headerRight?.({ canGoBack: true })}
      style={StyleSheet.flatten(headerStyle)}
    />
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    bar: {
      height: Constants.statusBarHeight + HEADER_HEIGHT,
      paddingTop: Constants.statusBarHeight,
      backgroundColor: theme.c_FFFFFF_000000,
      flexDirection: 'row',
      justifyContent: 'space-between',
      alignItems: 'center',
    },
    title: {
      position: 'absolute',
      top: Constants.statusBarHeight,
      left: 56,
      right: 56,
      height: HEADER_HEIGHT,
      alignItems: 'center',
      justifyContent: 'center',
    },
    titleText: {
      fontSize: 17,
      lineHeight: 24,
      fontWeight: Constants.bold,
      color: theme.c_292C33_FFFFFF,
    },
  });
