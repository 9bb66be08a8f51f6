import type { ViewProps } from 'react-native';

export interface SlidingViewProps extends ViewProps {
  /** In points from where its parent lays it. */
  left: number;
  /** Of each move, in ms. */
  duration: number;
}
