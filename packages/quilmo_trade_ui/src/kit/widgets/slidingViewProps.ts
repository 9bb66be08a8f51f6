import type { ViewProps } from 'react-native';

export interface SlidingViewProps extends ViewProps {
  /** How far the view is moved to the right of its place in the layout, in points. */
  left: number;
  /** The duration of each movement in milliseconds. */
  duration: number;
}
