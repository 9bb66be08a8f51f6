import type { ViewProps } from 'react-native';

export interface SlidingViewProps extends ViewProps {
  /** The distance from the position that the layout gives the view, in points. */
  left: number;
  /** The duration of each movement in milliseconds. */
  duration: number;
}
