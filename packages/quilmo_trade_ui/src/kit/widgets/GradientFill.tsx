import { useId } from 'react';
import { StyleSheet } from 'react-native';
import { Defs, LinearGradient, Rect, Stop, Svg } from 'react-native-svg';

export interface GradientFillProps {
  colors: readonly [start: string, end: string];
  /** Whether the colours run from top to bottom, instead of from left to right. */
  isVertical?: boolean;
}

/** Fills its parent with a gradient. The parent clips it to its rounded corners. */
export const GradientFill = ({ colors: [start, end], isVertical }: GradientFillProps) => {
  const id = useId();
  return (
    <Svg style={StyleSheet.absoluteFill} width="100%" height="100%">
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2={isVertical ? 0 : 1} y2={isVertical ? 1 : 0}>
          <Stop offset="0" stopColor={start} />
          <Stop offset="1" stopColor={end} />
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
};
