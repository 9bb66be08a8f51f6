import { StyleSheet, View } from 'react-native';
import type { PoppleViewProps } from './PoppleView';

/**
 * Animates a CSS transform, not the width: with twenty animated widths, the browser would compute
 * the page's layout for every frame. A bar with children changes its width at once, because a
 * transform would distort the children.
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
