/*
 * Renders the bar with the button that confirms a choice of coins.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { Constants } from '../../../kit/text/Constants';

interface ConfirmCoinsProps {
  count: number;
  onPress: () => void;
}

export const ConfirmCoins = ({ count, onPress }: ConfirmCoinsProps) => {
  const $st = useStr();
  const { surface, line } = useColours();
  // A count of 3 adds a space and "(3 …)" with the translated unit to the button text. A count of
  // 0 adds nothing, but the button still gets its press handler.
  const chosen = count > 0 ? ` (${count} ${$st('coins_small')})` : '';
  return (
    <View style={[styles.bar, { backgroundColor: surface, borderTopColor: line }]}>
      <TradeButton text={$st('button_confirm') + chosen} onPress={onPress} />
    </View>
  );
};

const styles = StyleSheet.create({
  bar: {
    paddingHorizontal: 15,
    paddingTop: 12,
    paddingBottom: Constants.bottomOffset,
    borderTopWidth: 1,
  },
});
