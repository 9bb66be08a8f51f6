import { StyleSheet, View } from 'react-native';
import type { PoppleViewProps } from './PoppleView';

/**
 * Stretched by the browser's compositor: twenty bars that change their width at every frame would
 * lay out and paint the page anew each time. What a bar holds must not be stretched with it.
 */
export const PoppleView = ({ style, scale, children }: PoppleViewProps) => {
  const anchor = StyleSheet.flatten(style)?.right === undefined ? 'left' : 'right';
  return children === undefined ? (
    <View
      style={[
        style,
        styles.gliding,
        { transform: [{ scaleX: scale }], transformOrigin: `${anchor} center` },
      ]}
    />
  ) : (
    <View style={[style, { width: `${scale * 100}%` }]}>{children}</View>
  );
};

const styles = StyleSheet.create({
  gliding: {
    width: '100%',
    transitionProperty: 'transform',
    transitionDuration: '500ms',
    transitionTimingFunction: 'linear',
  },
});
