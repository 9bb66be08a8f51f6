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

const COUNT_UP_MS = 2000;
/**
 * The part of the animation during which the amount is hidden, because the picture is still
 * appearing.
 */
const HIDDEN_FRACTION = 0.1;

/** Celebrates a profit on the whole screen and counts up to its amount. A tap closes the view. */
export const TakeProfitView = ({ profit, quote, hide }: TakeProfitViewProps) => {
  const [count] = useState(() => new Animated.Value(0));
  const [progress, setProgress] = useState(0);

  useEffect(() => {
    const listener = count.addListener(({ value }) => setProgress(value));
    const animation = Animated.timing(count, {
      toValue: 1,
      duration: COUNT_UP_MS,
      useNativeDriver: false,
    });
    animation.start();
    return () => {
      animation.stop();
      count.removeListener(listener);
    };
  }, [count]);

  const counted = NumberCommonUtils.toNormalPrice(SafeDecimal.mul(profit, progress));
  const text = `+${counted} ${quote}`;
  return (
    <Pressable role="button" style={styles.screen} onPress={hide}>
      <GoldCoins />
      <View style={styles.centre}>
        <PText style={styles.text}>{progress > HIDDEN_FRACTION ? text : ''}</PText>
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
