import type { ViewProps } from 'react-native';

export interface LoopingViewProps extends ViewProps {
  /** Growing and shrinking go half the way, and back in the other half. */
  motion: 'turn' | 'grow' | 'shrink';
  /** Milliseconds for one round. */
  duration: number;
  /** Moves by so many jumps a round; absent: evenly. */
  steps?: number;
}
