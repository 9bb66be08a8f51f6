/*
 * Draws a ring and, over it, a thin line and a text for each label. The label geometry is relative
 * to the ring's centre, so it needs the measured width of the view to become positions on the
 * screen. The first render therefore shows the ring alone, and the layout event brings the labels.
 */
import { PieChartV2 } from '@kestrelvane/quilmo_trade_ui';
import { Text, useColours } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { Constants } from '../../device/Constants';
import { donutLabels } from './donutLabels';

export interface DonutSlice {
  key: string;
  value: number;
  color: string;
  text: string;
}

const HEIGHT = Constants.screenWidth / 2;
/**
 * Free space above and below the ring. On a screen 400 wide, the height is 200 and the radius 80.
 */
const SPACE = 20;
const RADIUS = HEIGHT / 2 - SPACE;
/** A share of the radius that grows with the screen, but leaves a ring also on wide ones. */
const HOLE = `${Math.min(0.15 * Constants.screenWidth, 80)}%` as const;

/** A ring with the share of each slice beside it. */
export const DistributionDonut = ({ slices }: { slices: readonly DonutSlice[] }) => {
  const { textSoft } = useColours();
  const [width, setWidth] = useState(0);
  // Matches the ring's position only because the chart style centres its content in both
  // directions.
  const centre = { x: width / 2, y: HEIGHT / 2 };
  const labels = donutLabels(slices, RADIUS, HEIGHT);
  return (
    <View style={styles.chart} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <PieChartV2 data={slices} size={2 * RADIUS} innerRadius={HOLE} />
      {width > 0 && (
        <>
          <Svg width={width} height={HEIGHT} style={StyleSheet.absoluteFill}>
            {labels.map(({ text, line }, index) => (
              <Path
                // biome-ignore lint/suspicious/noArrayIndexKey: two slices may have the same share
                key={`${text}-${index}`}
                d={`M${line.map(([x, y]) => `${centre.x + x} ${centre.y + y}`).join('L')}`}
                stroke={textSoft}
                strokeWidth={0.5}
                fill="none"
              />
            ))}
          </Svg>
          {labels.map(({ text, line, isLeft }, index) => {
            // The text goes at the outer end of its line. An empty line would put it at the
            // centre.
            const [x, y] = line.at(-1) ?? [0, 0];
            // A left label is anchored by its right edge, so that it grows away from the ring.
            // With width 400 and x = -90, `right` is 293: the text ends at 107, 3 before the
            // line's end at 110.
            const across = isLeft
              ? { right: width - centre.x - x + 3 }
              : { left: centre.x + x + 3 };
            return (
              <Text
                // biome-ignore lint/suspicious/noArrayIndexKey: two slices may have the same share
                key={`${text}-${index}`}
                style={[styles.share, across, { top: centre.y + y - 6, color: textSoft }]}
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
  chart: { height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
  share: { position: 'absolute', fontSize: 10, lineHeight: 12 },
});
