/*
 * Draws a line of text beside a picture button that stops a bot. A press doesn't call `onStop`
 * directly but hands it to `ask`, because the callback also needs to know whether to convert the
 * bot's coins. What stopping involves is left to the parent.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useColours } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { useStopLabel } from '../../card/cardTitle';
import type { OrderCardProps } from '../../card/OrderCardProps';
import { useStopPicture } from '../../card/stopPicture';
import { useAskAboutCoins } from '../../stop/useAskAboutCoins';

interface StuckRowProps extends Pick<OrderCardProps, 'tradeApi'> {
  order: ExchangeOrder;
  text: string;
  onStop: (order: ExchangeOrder, convertIntoEarnCoin: boolean) => void;
}

export const StuckRow = ({ order, tradeApi, text, onStop }: StuckRowProps) => {
  const { textSoft } = useColours();
  const picture = useStopPicture();
  // The button contains only a picture, so a screen reader depends on this label.
  const label = useStopLabel();
  // `isAsking` disables the button, so that a second press can't start another question while one
  // is in progress.
  const { ask, isAsking } = useAskAboutCoins(order, tradeApi);
  return (
    <View style={styles.row}>
      <OrderCardText fontSize={12} color={textSoft} style={styles.text}>
        {text}
      </OrderCardText>
      <Pressable
        role="button"
        aria-label={label}
        disabled={isAsking}
        hitSlop={8}
        onPress={() => ask(onStop)}
      >
        <Image source={picture} style={styles.picture} />
      </Pressable>
    </View>
  );
};

/**
 * The text takes the width that is left and wraps within it, so a long message doesn't push the
 * picture out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', padding: 12 },
  text: { flex: 1, marginRight: 12 },
  picture: { width: 34, height: 34 },
});
