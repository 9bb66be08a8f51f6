/*
 * Shows the depth chart under a small header with the best bid, the best ask and the spread
 * between them. One order book feeds both: `spreadTexts` makes the texts, `depthCurves` the points
 * that `OrderDepthView` draws.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import type { DepthData } from '@kestrelvane/trade_processors';
import { coloursOf, Text, type ThemeData, useColours, useStyle } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { depthCurves, spreadTexts } from './depthCurves';
import { DEPTH_CHART_HEIGHT, OrderDepthView } from './OrderDepthView';

interface DepthViewProps {
  depthData: DepthData | undefined;
  base: string;
  quote: string;
}

/**
 * Also counted in the height of the loading view, 38 + 250 = 288, so the content below doesn't
 * move when the book arrives.
 */
const HEADER_HEIGHT = 38;

export const DepthView = ({ depthData }: DepthViewProps) => {
  const styles = useStyle(createStyles);
  const { rise, fall, textSoft, line } = useColours();
  // Adding up the levels is repeated only when a new book arrives, not on other renders.
  const curves = useMemo(() => depthData && depthCurves(depthData), [depthData]);
  // Only a missing book counts as loading. A book with an empty side is drawn, with `--` for its
  // price and the spread.
  if (!depthData || !curves) return <LoadingView style={styles.loading} />;

  const { bid, ask, spread } = spreadTexts(depthData);
  return (
    <View>
      <View style={styles.header}>
        <View style={styles.prices}>
          <Text style={styles.bid}>{bid}</Text>
          <View style={styles.bracket} />
          <Text style={styles.ask}>{ask}</Text>
        </View>
        <Text style={styles.spread}>{spread}</Text>
      </View>
      <OrderDepthView
        {...curves}
        increaseColor={rise}
        decreaseColor={fall}
        textColor={textSoft}
        gridColor={line}
      />
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // Both prices get `flex: 1`, so they are equally wide and the bracket stays centred however long
  // the texts are.
  const price = { flex: 1, fontSize: 12, lineHeight: 18 } as const;
  return StyleSheet.create({
    loading: { height: HEADER_HEIGHT + DEPTH_CHART_HEIGHT },
    header: { height: HEADER_HEIGHT, alignItems: 'center' },
    prices: { flexDirection: 'row', alignItems: 'center' },
    bid: { ...price, textAlign: 'right', color: colours.rise },
    ask: { ...price, color: colours.fall },
    bracket: {
      width: 24,
      height: 6,
      marginHorizontal: 6,
      borderWidth: 1,
      borderBottomWidth: 0,
      borderColor: colours.textFaint,
    },
    spread: { fontSize: 11, lineHeight: 16, color: colours.textSoft },
  });
};
