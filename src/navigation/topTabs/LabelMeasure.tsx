import { Text } from '@kestrelvane/ui_base';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { labelStyles } from './labelStyles';
import type { LabelWidths } from './tabLabels';

interface LabelMeasureProps {
  labels: { key: string; title: string }[];
  /** Called once all titles have been measured, in both their looks. */
  onMeasured: (widths: LabelWidths[]) => void;
}

/** Draws the titles unseen to learn how wide they are. Give it a new key with new titles. */
export const LabelMeasure = ({ labels, onMeasured }: LabelMeasureProps) => {
  const widths = useRef(labels.map((): Partial<LabelWidths> => ({}))).current;

  const measured = (index: number, name: keyof LabelWidths, width: number) => {
    // In a tab that isn't shown nothing has a width. It comes once the tab is opened.
    if (width === 0 && labels[index]?.title) return;
    widths[index] = { ...widths[index], [name]: Math.ceil(width) };
    if (widths.every(isComplete)) onMeasured(widths);
  };

  return (
    <View style={styles.unseen} aria-hidden pointerEvents="none">
      {labels.map(({ key, title }, index) => (
        <View key={key} style={styles.looks}>
          <Text
            style={labelStyles.plain}
            onLayout={({ nativeEvent }) => measured(index, 'width', nativeEvent.layout.width)}
          >
            {title}
          </Text>
          <Text
            style={labelStyles.focused}
            onLayout={({ nativeEvent }) =>
              measured(index, 'focusedWidth', nativeEvent.layout.width)
            }
          >
            {title}
          </Text>
        </View>
      ))}
    </View>
  );
};

const isComplete = (widths: Partial<LabelWidths>): widths is LabelWidths =>
  widths.width !== undefined && widths.focusedWidth !== undefined;

const styles = StyleSheet.create({
  // Wide enough that no title is broken or cut.
  unseen: { position: 'absolute', opacity: 0, width: 4000 },
  looks: { flexDirection: 'row' },
});
