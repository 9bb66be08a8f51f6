import { View } from 'react-native';
import type { SlidingViewProps } from './slidingViewProps';

/** Left to the browser: script would have to draw every single step. */
export const SlidingView = ({ left, duration, style, ...props }: SlidingViewProps) => {
  const moving = { transitionProperty: 'transform', transitionDuration: `${duration}ms` };
  return <View {...props} style={[style, moving, { transform: [{ translateX: left }] }]} />;
};
