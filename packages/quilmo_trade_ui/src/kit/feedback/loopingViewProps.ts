import type { ViewProps } from 'react-native';

export interface LoopingViewProps extends ViewProps {
  /** "grow" and "shrink" reverse their motion after half of the duration. */
  motion: 'turn' | 'grow' | 'shrink';
  /** The duration of one cycle in milliseconds. */
  duration: number;
  /** The number of steps in one cycle. Without it the motion is continuous. */
  steps?: number;
}
