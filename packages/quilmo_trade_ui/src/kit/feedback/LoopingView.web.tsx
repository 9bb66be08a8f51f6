import { StyleSheet, View } from 'react-native';
import type { LoopingViewProps } from './loopingViewProps';

/**
 * In browsers a CSS animation moves the view: a script would have to draw each frame, even on
 * hidden pages.
 */
export const LoopingView = ({ motion, duration, steps, style, ...props }: LoopingViewProps) => {
  const timing = {
    animationDuration: `${duration}ms`,
    animationTimingFunction: steps ? `steps(${steps})` : 'linear',
  };
  return <View {...props} style={[style, styles.endless, styles[motion], timing]} />;
};

const frames = (...transforms: string[]) => ({
  animationKeyframes: Object.fromEntries(
    transforms.map((transform, index) => [
      `${(index * 100) / (transforms.length - 1)}%`,
      { transform },
    ]),
  ),
});

const styles = StyleSheet.create({
  endless: { animationIterationCount: 'infinite' },
  turn: frames('rotate(0deg)', 'rotate(360deg)'),
  grow: frames('scale(0)', 'scale(1)', 'scale(0)'),
  shrink: frames('scale(1)', 'scale(0)', 'scale(1)'),
});
