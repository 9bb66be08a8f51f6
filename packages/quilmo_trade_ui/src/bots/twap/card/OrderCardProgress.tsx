/*
 * Draws a bar with a caption below it. Both come from the same useInvestProgress result, so they
 * cannot disagree.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { coloursOf, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { useInvestProgress } from '../../card/useInvestProgress';

/** The progress towards a bot's next purchase or sale, as a bar and as text. */
export const OrderCardProgress = ({ order }: { order: ExchangeOrder }) => {
  const theme = useTheme();
  // The progress is used as a percentage of the track's width, so 25 fills a quarter of it.
  const { progress, progressDesc } = useInvestProgress(order);
  return (
    <View style={styles.block}>
      <View style={[styles.track, { backgroundColor: theme.colorBackground6 }]}>
        <View style={[styles.fill, { width: `${progress}%` }]} />
      </View>
      <OrderCardText fontSize={11} color={coloursOf(theme).text}>
        {progressDesc}
      </OrderCardText>
    </View>
  );
};

/**
 * The track hides its overflow, which keeps the fill inside the rounded ends even at a width above
 * 100 per cent.
 */
const styles = StyleSheet.create({
  block: { gap: 6, marginTop: 8 },
  track: { height: 8, borderRadius: 4, overflow: 'hidden' },
  fill: { height: 8, borderRadius: 4, backgroundColor: '#5793F1' },
});
