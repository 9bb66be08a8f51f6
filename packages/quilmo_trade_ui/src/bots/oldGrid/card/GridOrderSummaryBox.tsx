import { useColours } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Polygon, Svg } from 'react-native-svg';
import { Constants } from '../../../kit/text/Constants';
import { OrderCardText } from '../../../kit/text/OrderCardText';

interface GridOrderSummaryBoxProps {
  isRunning: boolean;
  /**
   * The colour of the box while the bot runs: one for a gain, another for a loss. The box is grey
   * while the profit is unknown.
   */
  runningColor?: string;
  topLeftText: string;
  bottomLeftText: string;
  topRightText: string;
  bottomRightText: string;
}

const HEIGHT = 70;
/**
 * The coloured area behind the profit has a slanted left edge: its top begins this far to the right
 * of its bottom.
 */
const SLANT = 35;
const BAND = Constants.screenWidth / 2 + SLANT;
const ENDED = { box: '#535353', band: '#595959' };

export const GridOrderSummaryBox = memo(function GridOrderSummaryBox({
  isRunning,
  runningColor = ENDED.band,
  topLeftText,
  bottomLeftText,
  topRightText,
  bottomRightText,
}: GridOrderSummaryBoxProps) {
  const { text } = useColours();
  const left = isRunning ? text : '#FFFFFF';
  return (
    <View
      style={[
        styles.box,
        isRunning ? { borderWidth: 1, borderColor: runningColor } : { backgroundColor: ENDED.box },
      ]}
    >
      <Svg width={BAND} height={HEIGHT} style={styles.band}>
        <Polygon
          points={`${SLANT},0 ${BAND},0 ${BAND},${HEIGHT} 0,${HEIGHT}`}
          fill={isRunning ? runningColor : ENDED.band}
        />
      </Svg>
      <View style={styles.left}>
        <OrderCardText fontFamily="medium" fontSize={12} color={left}>
          {topLeftText}
        </OrderCardText>
        <OrderCardText fontFamily="medium" fontSize={12} color={left}>
          {bottomLeftText}
        </OrderCardText>
      </View>
      <View style={styles.right}>
        <OrderCardText fontSize={12} color="#FFFFFF">
          {topRightText}
        </OrderCardText>
        <OrderCardText fontFamily="medium" fontSize={12} color="#FFFFFF">
          {bottomRightText}
        </OrderCardText>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: HEIGHT,
    paddingHorizontal: 12,
    borderRadius: 5,
    overflow: 'hidden',
  },
  band: { position: 'absolute', top: 0, right: 0 },
  left: { gap: 6 },
  right: { alignItems: 'flex-end', gap: 6 },
});
