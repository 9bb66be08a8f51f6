import { StyleSheet, View } from 'react-native';
import type { GradientFillProps } from './GradientFill';

/**
 * Fills its parent with a gradient. Browsers draw it by CSS, which saves loading the SVG library.
 */
export const GradientFill = ({ colors: [start, end], isVertical }: GradientFillProps) => {
  const direction = isVertical ? 'to bottom' : 'to right';
  const gradient = {
    ...StyleSheet.absoluteFill,
    backgroundImage: `linear-gradient(${direction}, ${start}, ${end})`,
  };
  return <View style={gradient} />;
};
