import { View } from 'react-native';
import type { SlidingViewProps } from './slidingViewProps';

/** In browsers a CSS transition moves the view: a script would have to draw each frame. */
export const SlidingView = ({ left, duration, style, ...props }: SlidingViewProps) => {
  const transition = { transitionProperty: 'transform', transitionDuration: `${duration}ms` };
  return <View {...props} style={[style, transition, { transform: [{ translateX: left }] }]} />;
};
