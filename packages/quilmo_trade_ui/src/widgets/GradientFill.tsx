/*
 * Draws a two-colour gradient as an SVG rectangle laid over the whole parent.
 */
import { useId } from 'react';
import { StyleSheet } from 'react-native';
import { Defs, LinearGradient, Rect, Stop, Svg } from 'react-native-svg';

interface GradientFillProps {
  colors: readonly [start: string, end: string];
}

/** Fills its parent from left to right. The parent rounds and clips it. */
export const GradientFill = ({ colors: [start, end] }: GradientFillProps) => {
  // The rectangle finds its gradient by id. In a browser ids count for the whole page, so two
  // fills sharing one could show the same colours.
  const id = useId();
  return (
    <Svg style={StyleSheet.absoluteFill} width="100%" height="100%">
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
          <Stop offset="0" stopColor={start} />
          <Stop offset="1" stopColor={end} />
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill={`url(#${id})`} />
    </Svg>
  );
};
