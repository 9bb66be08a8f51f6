/*
 * Draws a coin's initial distribution as a pie with a legend. `distribution` turns the ratio into
 * slices, and both the pie and the legend take their order and colours from that one array, so
 * they match. Which slice is selected is state of the pie alone; the legend doesn't react to it.
 */
import { unsignedPercent } from '@kestrelvane/trade_lib';
import { Text, useStr } from '@kestrelvane/ui_base';
import { arc, pie } from 'd3-shape';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import type { CoinRatio } from './CoinBasicInfo';
import { distribution, type Slice, slicePercent } from './pediaFigures';
import { usePediaStyles } from './pediaStyles';

const SIZE = 160;
/** How far the selected slice of the pie moves outwards. */
const SHIFT = 6;

/** A pie chart that shows who received the coins at the start: the team, buyers, miners … */
export const DistributionChart = ({ ratio }: { ratio: CoinRatio }) => {
  const str = useStr();
  const styles = usePediaStyles();
  const slices = distribution(ratio);
  // There are no slices if each part is missing or 0; then the heading is left out too.
  if (slices.length === 0) return null;
  return (
    <View style={own.section}>
      <Text style={styles.label}>{str('pedia.distribution')}</Text>
      <View style={own.row}>
        <Pie slices={slices} />
        <View style={own.legend}>
          {slices.map((slice) => (
            <View key={slice.titleId} style={own.line}>
              <View style={[own.dot, { backgroundColor: slice.color }]} />
              <Text style={[styles.label, own.lineText]}>
                {`${str(slice.titleId)} ${unsignedPercent(slicePercent(slice, slices))}`}
              </Text>
            </View>
          ))}
        </View>
      </View>
    </View>
  );
};

const Pie = ({ slices }: { slices: readonly Slice[] }) => {
  const [chosen, setChosen] = useState<string>();
  // d3 would sort the slices by size; `sort(null)` keeps the legend's order. The values needn't
  // add up to 100: 60 and 50 get 60/110 and 50/110 of the circle, the same shares that
  // `slicePercent` gives the legend.
  const drawn = pie<Slice>()
    .sort(null)
    .value(({ value }) => value)([...slices]);
  // 80 - 6 = 74, so a slice that has moved outwards just reaches the edge of the drawing and isn't
  // cut off.
  const radius = SIZE / 2 - SHIFT;
  return (
    <Svg width={SIZE} height={SIZE} viewBox={`${-SIZE / 2} ${-SIZE / 2} ${SIZE} ${SIZE}`}>
      {drawn.map(({ data, startAngle, endAngle }) => {
        const { titleId, color } = data;
        // A single slice is the full circle and has no side to move to, so it stays in place.
        const isOut = titleId === chosen && slices.length > 1;
        const middle = (startAngle + endAngle) / 2;
        // The angles start at the top and run clockwise, while y grows downwards, hence sine for x
        // and minus cosine for y. A slice with its middle at a quarter turn moves by [6, 0], to
        // the right.
        const [x, y] = isOut ? [Math.sin(middle) * SHIFT, -Math.cos(middle) * SHIFT] : [0, 0];
        return (
          <Path
            key={titleId}
            d={arc()({ innerRadius: 0, outerRadius: radius, startAngle, endAngle }) ?? ''}
            fill={color}
            transform={`translate(${x} ${y})`}
            onPress={() => setChosen(isOut ? undefined : titleId)}
          />
        );
      })}
    </Svg>
  );
};

const own = StyleSheet.create({
  section: { marginTop: 16 },
  row: { flexDirection: 'row', alignItems: 'center', marginTop: 8 },
  legend: { flex: 1, marginLeft: 16, gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center' },
  lineText: { flexShrink: 1 },
  dot: { width: 8, height: 8, marginRight: 6, borderRadius: 4 },
});
