import { StyleSheet, View } from 'react-native';
import type { GradientFillProps } from './GradientFill';

/** Browsers have gradients of their own, which need no script for drawings. */
export const GradientFill = ({ colors: [start, end], isVertical }: GradientFillProps) => {
  const direction = isVertical ? 'to bottom' : 'to right';
  const gradient = {
    ...StyleSheet.absoluteFill,
    backgroundImage: `linear-gradient(${direction}, ${start}, ${end})`,
  };
  return <View style={gradient} />;
};
