/*
 * Shows one card per basket type until a type is chosen, then renders the matching form in place
 * of the cards, with the same props. The choice is kept by `useBotInputs`, so it can come from a
 * pressed card or from a copied order. Nothing in this component clears the choice once it is
 * made.
 */
import { SmartRebalanceSubType } from '@kestrelvane/trade_lib';
import { coloursOf } from '@kestrelvane/ui_base';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import arrow from '../../../resource/images/arrow_right_16.png';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';
import { botTypesIcon } from '../../types/tradeEnums';
import { SRDoubleTrading } from './SRDoubleTrading';
import { SRMultiTrading } from './SRMultiTrading';

const { double_coins, multi_coins } = SmartRebalanceSubType;

/**
 * The cards appear in this order. `name` and `description` are keys for `$st`, and `subType` also
 * selects the picture in `botTypesIcon`. A further entry needs a picture there and its own branch
 * in `SRTrading`; without the branch, pressing its card would leave the cards on the screen.
 */
const modes = [
  { subType: double_coins, name: 'sr_double_mode', description: 'sr_double_mode_desc' },
  { subType: multi_coins, name: 'sr_multi_mode', description: 'sr_multi_mode_desc' },
] as const;

/**
 * The first step of creating a basket: the user chooses between two coins and many. When the user
 * copies a bot, its form opens at once.
 */
export const SRTrading = (props: BaseTradingProps) => {
  const { $st, themeData, exchangeOrder } = props;
  const [{ chosen }, change] = useBotInputs<{ chosen?: SmartRebalanceSubType }>(
    { exchangeOrder },
    {
      // With no choice at the start, neither branch below matches and the cards are shown.
      createInputs: () => ({}),
      // A copied order without a sub type gives a falsy value here, not an object with an empty
      // choice.
      copyInputs: ({ exchangeSROrder: copied }) => copied?.subType && { chosen: copied.subType },
    },
  );
  // These returns must stay below `useBotInputs`: React needs the same hooks in the same order on
  // each render, before and after the choice.
  if (chosen === double_coins) return <SRDoubleTrading {...props} />;
  if (chosen === multi_coins) return <SRMultiTrading {...props} />;

  const { text, textSoft, textFaint, field } = coloursOf(themeData);
  return (
    <ScrollView contentContainerStyle={styles.modes}>
      {modes.map(({ subType, name, description }) => (
        <Pressable
          key={subType}
          role="button"
          onPress={() => change({ chosen: subType })}
          style={[styles.card, { backgroundColor: field }]}
        >
          <Image source={botTypesIcon[subType]} style={styles.picture} />
          <View style={styles.texts}>
            <PText style={[styles.name, { color: text }]}>{$st(name)}</PText>
            <PText style={[styles.description, { color: textSoft }]}>{$st(description)}</PText>
          </View>
          <Image source={arrow} style={[styles.arrow, { tintColor: textFaint }]} />
        </Pressable>
      ))}
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  modes: { padding: 15, gap: 12 },
  card: { flexDirection: 'row', alignItems: 'center', padding: 16, borderRadius: 12 },
  picture: { width: 36, height: 36 },
  texts: { flex: 1, marginHorizontal: 12 },
  name: { fontSize: 15, fontWeight: Constants.bold },
  description: { marginTop: 4, fontSize: 12, lineHeight: 17 },
  arrow: { width: 16, height: 16 },
});
