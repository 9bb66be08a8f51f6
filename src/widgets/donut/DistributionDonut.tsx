/*
 * Draws a donut chart with a line and a text for each slice. `donutLabels` computes the lines
 * relative to the ring's centre, and the component shifts them to the centre of its own box. The
 * labels wait for the box's width, which is known only after the first layout.
 */
import { PieChartV2 } from '@kestrelvane/quilmo_trade_ui';
import { Text, useColours } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { donutLabels } from './donutLabels';

interface DonutSlice {
  key: string;
  /**
   * The values need not add up to 100, because `donutLabels` divides by their sum.
   */
  value: number;
  color: string;
  text: string;
}

interface DistributionDonutProps {
  slices: readonly DonutSlice[];
  height: number;
  /** The inner radius in percent of the outer one. */
  holePercent: number;
  /** The colour of the labels and their lines. */
  textColor?: string;
  fontSize?: number;
}

/** The space for labels above and below the ring. */
const SPACE = 20;

export const DistributionDonut = ({
  slices,
  height,
  holePercent,
  textColor,
  fontSize = 10,
}: DistributionDonutProps) => {
  const { textSoft } = useColours();
  const color = textColor ?? textSoft;
  const [width, setWidth] = useState(0);
  // A height of 200 gives a radius of 100 - 20 = 80.
  const radius = height / 2 - SPACE;
  // The chart's style centres the ring in the box, so this is the centre of the ring, too.
  const centre = { x: width / 2, y: height / 2 };
  const labels = donutLabels(slices, { radius, height });
  return (
    <View
      style={[styles.chart, { height }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <PieChartV2 data={slices} size={2 * radius} innerRadius={`${holePercent}%`} />
      {width > 0 && (
        <>
          <Svg width={width} height={height} style={StyleSheet.absoluteFill}>
            {labels.map(({ text, line }, index) => (
              <Path
                // biome-ignore lint/suspicious/noArrayIndexKey: two slices may have the same share
                key={`${text}-${index}`}
                d={`M${line.map(([x, y]) => `${centre.x + x} ${centre.y + y}`).join('L')}`}
                stroke={color}
                strokeWidth={0.5}
                fill="none"
              />
            ))}
          </Svg>
          {labels.map(({ text, line, isLeft }, index) => {
            const [x, y] = line.at(-1) ?? [0, 0];
            // A text on the left is anchored by its right edge, so that it grows away from the
            // ring. In a box 300 wide, a line ending at x = -90 gives 300 - 150 + 90 + 3 = 243,
            // which puts the text 3 points beyond the line's end.
            const across = isLeft
              ? { right: width - centre.x - x + 3 }
              : { left: centre.x + x + 3 };
            // Taking off 6, half the line height, centres the text on the end of its line.
            return (
              <Text
                // biome-ignore lint/suspicious/noArrayIndexKey: two slices may have the same share
                key={`${text}-${index}`}
                style={[styles.label, across, { top: centre.y + y - 6, color, fontSize }]}
              >
                {text}
              </Text>
            );
          })}
        </>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  chart: { alignItems: 'center', justifyContent: 'center' },
  label: { position: 'absolute', lineHeight: 12 },
});
