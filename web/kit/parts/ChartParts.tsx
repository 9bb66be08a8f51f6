/*
 * Shows the kit's charts, a slider, a tab bar and an overlay as named specimens. Both charts draw
 * the same three shares, so they can be compared. The slider is the one part with state here: its
 * progress comes from the component and goes back to it on every change.
 */
import {
  CircleChart,
  OverlayView,
  PieChartV2,
  PText,
  RadiusTabBar,
  TradeSlider,
} from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Specimen, Specimens } from '../Specimens';

export const ChartParts = () => {
  const theme = useTheme();
  // A fraction from 0 to 1, not a percentage. The specimen's title shows it rounded, so 0.25 reads
  // 25%, and the title follows the thumb because both use this value.
  const [progress, setProgress] = useState(0.25);
  const text = { color: theme.colorTextAccent };
  // The values add up to 100 and can be read as percentages. The texts in the charts, '3 coins'
  // and '60%', are fixed, so change them along with this list.
  const data = [
    { key: 'BTC', value: 60, color: theme.colorIncrease },
    { key: 'ETH', value: 30, color: theme.colorDecrease },
    { key: 'USDT', value: 10, color: theme.colorAccent },
  ];
  return (
    <Specimens>
      <Specimen name="PieChartV2">
        <PieChartV2 data={data} size={140} innerRadius="80%" padAngle={0.03}>
          <PText style={text}>3 coins</PText>
        </PieChartV2>
      </Specimen>
      <Specimen name="CircleChart">
        <CircleChart pieData={data} height={48} innerRadius={20} contextText="60%" fontSize={11} />
      </Specimen>
      <Specimen name={`TradeSlider: ${Math.round(progress * 100)}%`}>
        <TradeSlider
          progress={progress}
          mainColor={theme.colorAccent}
          bgColor={theme.c_DBDEE6_1}
          onProgressChanged={({ nativeEvent }) => setProgress(nativeEvent.progress)}
        />
      </Specimen>
      <Specimen name="RadiusTabBar">
        <View style={styles.tabs}>
          <RadiusTabBar
            data={[
              { index: 0, title: 'Add', children: <PText style={text}>Add a margin</PText> },
              { index: 1, title: 'Reduce', children: <PText style={text}>Reduce it</PText> },
            ]}
          />
        </View>
      </Specimen>
      <Specimen name="OverlayView">
        <View style={[styles.card, { backgroundColor: theme.colorBackground8 }]}>
          <PText style={text}>A card</PText>
          <OverlayView>
            <PText style={styles.overlayText}>Closing position...</PText>
          </OverlayView>
        </View>
      </Specimen>
    </Specimens>
  );
};

/**
 * The tab bar gets a fixed height and reaches past the margins at its sides. The card cuts off
 * what sticks out, so the overlay keeps to its rounded corners.
 */
const styles = StyleSheet.create({
  tabs: { height: 110, marginHorizontal: -16 },
  card: { height: 80, padding: 10, borderRadius: 10, overflow: 'hidden' },
  overlayText: { color: '#FFFFFF' },
});
