import { Children, type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface FittingRowProps {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * A row that leaves out its first children if there isn't enough room for all. What is beside it
 * needs a `minWidth`, or would give way first.
 */
export const FittingRow = ({ style, children }: FittingRowProps) => {
  const [rowWidth, setRowWidth] = useState(Number.POSITIVE_INFINITY);
  const [widths, setWidths] = useState<readonly number[]>([]);
  const items = Children.toArray(children);
  // Browsers report each width rounded to whole points.
  const maxWidth = rowWidth + items.length;
  return (
    <View
      onLayout={({ nativeEvent }) => setRowWidth(nativeEvent.layout.width)}
      style={[styles.row, style]}
    >
      {items.map((item, index) => {
        const widthToEnd = widths.slice(index).reduce((sum, width) => sum + width, 0);
        const fits = widthToEnd <= maxWidth;
        return (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: the widths belong to the positions
            key={index}
            onLayout={({ nativeEvent }) =>
              setWidths((known) => Object.assign([...known], { [index]: nativeEvent.layout.width }))
            }
            // What doesn't fit leaves its space empty. Otherwise the row would become narrower, and
            // nothing would tell when there is enough room again.
            style={!fits && [styles.gap, { width: widths[index] }]}
          >
            {fits && item}
          </View>
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    flexShrink: 1,
  },
  gap: { pointerEvents: 'none' },
});
