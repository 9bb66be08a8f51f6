/*
 * Shows the sheet that asks whether to convert or keep a stopping bot's coins, and hands the
 * answer to onConfirm. The rules for the order and its pair status decide which options appear,
 * which one is preselected and whether the last choice is read from storage. The sheet only reads
 * that stored choice and neither saves the new one nor stops the bot.
 */
import type { ExchangeOrder, SymbolStatusValue } from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { PButton } from '../../../kit/buttons/PButton';
import { PButtonType } from '../../../kit/buttons/pButtonLook';
import Radio from '../../../kit/sheets/Radio';
import { SheetScrollView } from '../../../kit/sheets/SheetScrollView';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import { choiceRules, readChoice } from './coinsChoice';
import { type CoinsOption, coinsQuestion, earnDirection, optionTextIds } from './coinsQuestion';

interface GridProCancelProps {
  title: string;
  order: ExchangeOrder;
  symbolStatusValue?: SymbolStatusValue;
  $st: Str;
  theme: ThemeData;
  onDiscard: () => void;
  /** Receives what the user wants to do with the bot's coins; undefined if nothing is selected. */
  onConfirm: (option?: CoinsOption) => void;
}

/**
 * The keys are the directions that earnDirection returns, so the text for a closed pair fits what
 * the bot would have done with its coins.
 */
const closedPairTexts = {
  sell: 'grid_pro_order_cancel_maintained_content_1',
  buy: 'grid_pro_order_cancel_maintained_content_2',
} as const;

/**
 * Narrows the plain string that Radio reports, so that no other key gets into the state.
 */
const isOption = (key: string): key is CoinsOption => key === 'convert' || key === 'keep';

/** Asks what to do with the coins of a bot that is about to stop. */
export const GridProCancel = ({
  title,
  order,
  symbolStatusValue,
  $st,
  theme,
  onDiscard,
  onConfirm,
}: GridProCancelProps) => {
  const { isPairClosed, preselected, remembersChoice } = choiceRules(
    order,
    symbolStatusValue?.status,
  );
  const direction = earnDirection(order);
  // The user's tap and the stored choice are kept apart, so a storage answer that arrives late
  // can't overwrite what the user has just picked.
  const [chosenOption, setChosenOption] = useState<CoinsOption>();
  const [lastChoice, setLastChoice] = useState<CoinsOption>();

  useEffect(() => {
    // When the rules fix an option or the pair's status is unknown, storage isn't read and
    // lastChoice stays undefined.
    if (!remembersChoice) return undefined;
    const subscription = readChoice(direction).subscribe(setLastChoice);
    // Ends the read when the sheet closes or the direction changes, so an old answer can't set the
    // choice for another direction.
    return () => subscription.unsubscribe();
  }, [direction, remembersChoice]);

  // A tap wins over the fixed option, and that over the stored one. With 'keep' stored and no
  // fixed option, the sheet starts on 'keep', and a tap on 'convert' replaces it.
  const selected = chosenOption ?? preselected ?? lastChoice;
  // True until storage answers or the user taps, and confirming does nothing meanwhile. If no
  // choice is remembered and none is fixed, as with an unknown status, this is false and
  // confirming passes undefined.
  const isLoadingChoice = remembersChoice && !selected;
  const texts = optionTextIds(order);
  // For a closed pair, choiceRules preselects 'keep' as well, so the only option shown is also the
  // selected one.
  const options: CoinsOption[] = isPairClosed ? ['keep'] : ['convert', 'keep'];

  return (
    <View style={styles.page}>
      <PText role="heading" style={[styles.title, { color: theme.c_292C33_1 }]}>
        {title}
      </PText>
      <SheetScrollView style={styles.scroll}>
        <PText style={[styles.text, { color: theme.c_292C33_1 }]}>
          {isPairClosed
            ? $st(closedPairTexts[direction], {
                base: symbolStatusValue?.baseDisplay,
                quote: order.quote,
              })
            : coinsQuestion(order, $st)}
        </PText>
        <Radio
          items={options.map((key) => ({ key, name: $st(texts[key]) }))}
          defaultKey={selected}
          onChange={(key) => {
            if (isOption(key)) setChosenOption(key);
          }}
        />
      </SheetScrollView>
      <View style={styles.buttons}>
        <PButton
          type={PButtonType.cancel}
          text={$st('discard_title')}
          onPress={onDiscard}
          style={[styles.button, { backgroundColor: theme.c_F2F4F7_26282C }]}
          textStyle={{ color: theme.c_292C33_1 }}
        />
        <PButton
          type={PButtonType.primary}
          text={$st('confirm_title')}
          onPress={() => {
            // Without a selection, the bot would keep its coins.
            if (!isLoadingChoice) onConfirm(selected);
          }}
          style={styles.button}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24, paddingBottom: Constants.safeBottom + 20 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: Constants.bold, textAlign: 'center' },
  scroll: { flex: 1, marginTop: 12 },
  text: { marginBottom: 12, fontSize: 15, lineHeight: 22 },
  buttons: { flexDirection: 'row', gap: 15, marginTop: 10 },
  button: { flex: 1 },
});
