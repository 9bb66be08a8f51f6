/*
 * Draws a small pressable box with rows of labels and values, pinned to the top left or top right
 * corner of its container.
 */
import { Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface PointMarkerProps {
  /**
   * The label is the React key of its row, so two rows must not have the same one.
   */
  rows: readonly (readonly [label: string, value: string])[];
  side: 'left' | 'right';
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

export const PointMarker = ({ rows, side, style, onPress }: PointMarkerProps) => {
  const styles = useStyle(createStyles);
  // The caller's style comes last and can override the position.
  return (
    <Pressable
      role="button"
      style={[styles.box, side === 'left' ? styles.left : styles.right, style]}
      onPress={onPress}
    >
      {rows.map(([label, value]) => (
        <View key={label} style={styles.row}>
          <Text style={styles.label}>{label}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
    </Pressable>
  );
};

/**
 * The box is positioned absolutely, so it lies over its siblings and takes no space among them.
 * Its widest row sets its width, and `space-between` lines up the values of the others at the
 * right edge.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    box: {
      position: 'absolute',
      top: 0,
      padding: 5,
      borderRadius: 4,
      gap: 2,
      backgroundColor: theme.c_F2F4F7_26282C,
    },
    left: { left: 0 },
    right: { right: 0 },
    row: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
    label: { fontSize: 9, lineHeight: 12, color: theme.colorText },
    value: { fontSize: 9, lineHeight: 12, color: theme.colorTextAccent },
  });
