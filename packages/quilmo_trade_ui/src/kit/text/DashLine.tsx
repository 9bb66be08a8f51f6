import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface DashLineProps {
  color?: string;
  backgroundColor?: string;
  lineWidth: number;
  style?: StyleProp<ViewStyle>;
}

/**
 * A dashed line, which is the upper border of an empty box: phones can only dash all four borders
 * together.
 */
export const DashLine = ({
  color = 'black',
  backgroundColor = 'white',
  lineWidth,
  style,
}: DashLineProps) => (
  <View style={[style, styles.clip, { height: lineWidth }]}>
    <View style={[styles.box, { borderWidth: lineWidth, borderColor: color }]} />
    <View style={[styles.lowerEdge, { top: lineWidth, height: lineWidth, backgroundColor }]} />
  </View>
);

const styles = StyleSheet.create({
  clip: { marginHorizontal: 12, overflow: 'hidden' },
  box: { borderStyle: 'dashed', borderRadius: 0.1 },
  lowerEdge: { position: 'absolute', left: 0, right: 0 },
});
