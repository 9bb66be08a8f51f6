import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { UiUtils } from '../../../kit/text/UiUtils';
import { GoldCoins } from './GoldCoins';

interface TakeProfitViewProps {
  profit: number;
  /** The coin that the profit is counted in. */
  quote: string;
  hide: () => void;
}

const COUNT_TIME = 2000;
/** The picture has a moment for itself before the count begins to show. */
const HIDDEN_PART = 0.1;

/** Celebrates a profit over the whole screen, counting up to it, until it is tapped. */
export const TakeProfitView = ({ profit, quote, hide }: TakeProfitViewProps) => {
  const [count] = useState(() => new Animated.Value(0));
  const [progress, setProgress] = useState(0);

  useEffect(() => {
    const listener = count.addListener(({ value }) => setProgress(value));
    const counting = Animated.timing(count, {
      toValue: 1,
      duration: COUNT_TIME,
      useNativeDriver: false,
    });
    counting.start();
    return () => {
      counting.stop();
      count.removeListener(listener);
    };
  }, [count]);

  const counted = NumberCommonUtils.toNormalPrice(SafeDecimal.mul(profit, progress));
  const text = `+${counted} ${quote}`;
  return (
    <Pressable role="button" style={styles.screen} onPress={hide}>
      <GoldCoins />
      <View style={styles.centre}>
        <PText style={styles.text}>{progress > HIDDEN_PART ? text : ''}</PText>
      </View>
    </Pressable>
  );
};

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.72)' },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  text: {
    marginBottom: UiUtils.autoHeight(35),
    fontSize: UiUtils.autoWidth(27),
    fontWeight: Constants.bold,
    textAlign: 'center',
    color: '#FFDE79',
  },
});
