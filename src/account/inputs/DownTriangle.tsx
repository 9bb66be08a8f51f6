/*
 * Draws a small arrowhead in any colour without an image.
 */
import { type ColorValue, StyleSheet, View } from 'react-native';

/** Marks a button that opens a list of choices. */
export const DownTriangle = ({ color }: { color: ColorValue }) => (
  <View style={[styles.triangle, { borderTopColor: color }]} />
);

/**
 * The box itself is empty: its coloured top border, cut off slantwise by the transparent side
 * borders, forms a triangle 8 wide and 5 high.
 */
const styles = StyleSheet.create({
  triangle: {
    width: 0,
    height: 0,
    marginLeft: 6,
    borderTopWidth: 5,
    borderLeftWidth: 4,
    borderRightWidth: 4,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
});
