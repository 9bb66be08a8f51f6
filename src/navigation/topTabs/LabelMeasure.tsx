import { Text } from '@kestrelvane/ui_base';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { labelStyles } from './labelStyles';
import type { LabelWidths } from './tabLabels';

interface LabelMeasureProps {
  labels: { key: string; title: string }[];
  /** Called once all tab titles have been measured, each in its plain and its focused style. */
  onMeasured: (widths: LabelWidths[]) => void;
}

/**
 * Renders the titles of tabs invisibly to measure their widths. Pass a new React `key` with new
 * titles.
 */
export const LabelMeasure = ({ labels, onMeasured }: LabelMeasureProps) => {
  const widths = useRef(labels.map((): Partial<LabelWidths> => ({}))).current;

  const saveWidth = (index: number, name: keyof LabelWidths, width: number) => {
    widths[index] = { ...widths[index], [name]: Math.ceil(width) };
    if (widths.every(isComplete)) onMeasured(widths);
  };

  return (
    <View style={styles.invisible} aria-hidden pointerEvents="none">
      {labels.map(({ key, title }, index) => (
        <View key={key} style={styles.looks}>
          <Text
            style={labelStyles.plain}
            onLayout={({ nativeEvent }) => saveWidth(index, 'width', nativeEvent.layout.width)}
          >
            {title}
          </Text>
          <Text
            style={labelStyles.focused}
            onLayout={({ nativeEvent }) =>
              saveWidth(index, 'focusedWidth', nativeEvent.layout.width)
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
  // The invisible view is wide enough for every title, so that none is wrapped or cut.
  invisible: { position: 'absolute', opacity: 0, width: 4000 },
  looks: { flexDirection: 'row' },
});
