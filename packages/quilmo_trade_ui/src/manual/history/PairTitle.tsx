/*
 * Draws the tappable title of the order history as a row with a text and a down arrow. The text is
 * either a translated general title or one pair, such as BTC/USDT. The component keeps no state:
 * its parent decides what is shown and what a tap does.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import type { SelectedPair } from '../../bots/list/orderSections';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import arrowDown from '../../resource/images/icon/arrow_down.png';

interface PairTitleProps {
  /**
   * While this is true, the title ignores `exchangeSymbolInfo`, which must still be given because
   * the parameters destructure it.
   */
  isAll: boolean;
  exchangeSymbolInfo: SelectedPair;
  onPress: () => void;
}

/** Names the pairs that the history covers. A tap opens the choice of pairs. */
export const PairTitle = ({
  isAll,
  exchangeSymbolInfo: { baseDisplay, quote },
  onPress,
}: PairTitleProps) => {
  const str = useStr();
  const { text } = useColours();
  return (
    <Pressable role="button" onPress={onPress} style={styles.title}>
      <PText numberOfLines={1} style={[styles.text, { color: text }]}>
        {isAll ? str('order_history_title_all') : `${baseDisplay}/${quote}`}
      </PText>
      <Image source={arrowDown} style={[styles.arrow, { tintColor: text }]} />
    </Pressable>
  );
};

const styles = StyleSheet.create({
  title: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12 },
  text: { fontSize: 17, fontWeight: Constants.bold },
  arrow: { width: 12, height: 6 },
});
