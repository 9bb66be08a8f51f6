import { useColours } from '@kestrelvane/ui_base';
import type { NativeStackHeaderProps } from '@react-navigation/native-stack';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants } from '../device/Constants';
import { Header } from './Header';

interface HeaderBarProps {
  title?: ReactNode;
  right?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

const HeaderBar = ({ title, right, style }: HeaderBarProps) => {
  const { page } = useColours();
  return (
    <View style={[styles.bar, { backgroundColor: page }, style]}>
      <Header title={title} rightView={right} />
    </View>
  );
};

/**
 * Draws the header of a stack route from its options. It replaces the platforms' own headers, whose
 * heights differ. The navigator calls this as a plain function, so only `HeaderBar` may use hooks.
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

const styles = StyleSheet.create({ bar: { paddingTop: Constants.statusBarHeight } });
