import type { ViewProps } from 'react-native';

export interface LoopingViewProps extends ViewProps {
  /** "grow" and "shrink" take half of the time to their end, and the other half back. */
  motion: 'turn' | 'grow' | 'shrink';
  /** Milliseconds for one round. */
  duration: number;
  /** The number of steps in one round; without it the motion is continuous. */
  steps?: number;
}
