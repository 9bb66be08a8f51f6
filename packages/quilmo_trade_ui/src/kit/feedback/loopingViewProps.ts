import type { ViewProps } from 'react-native';

export interface LoopingViewProps extends ViewProps {
  /**
   * How the view moves. With "grow" and "shrink" it returns to its first size in the second half of
   * each cycle.
   */
  motion: 'turn' | 'grow' | 'shrink';
  /** The duration of one cycle in milliseconds. */
  duration: number;
  /** The number of steps in one cycle. Without it the motion is continuous. */
  steps?: number;
}
