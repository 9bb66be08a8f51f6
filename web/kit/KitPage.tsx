/*
 * Shows one group of UI components at a time below a bar of buttons. The address chooses the first
 * group, and after that the choice lives only in the page's state, so a reload returns to the
 * group in the address. The buttons for theme and ticker colors work differently: they dispatch
 * actions to the app's store, and their next value is computed from the current theme.
 */
import { PText } from '@kestrelvane/quilmo_trade_ui';
import { ThemeName, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { TYPE_THEME_CHANGE_THEME, TYPE_THEME_REVERSE_TICKER } from '../../src/store/actionTypes';
import { dispatch } from '../../src/store/dispatch';
import { ArbitrageParts } from './parts/ArbitrageParts';
import { BasketParts } from './parts/BasketParts';
import { ButtonParts } from './parts/ButtonParts';
import { GridCardParts, PlainCardParts } from './parts/CardParts';
import { ChartParts } from './parts/ChartParts';
import { CheckItemParts } from './parts/CheckItemParts';
import { CreateFormParts } from './parts/CreateFormParts';
import { DialogParts } from './parts/DialogParts';
import { FeedbackParts } from './parts/FeedbackParts';
import { HeaderParts } from './parts/HeaderParts';
import { InputParts } from './parts/InputParts';
import { ListParts } from './parts/ListParts';
import { ManualParts } from './parts/ManualParts';
import { OrderBookParts } from './parts/OrderBookParts';
import { PageParts } from './parts/PageParts';
import { SelectorParts } from './parts/SelectorParts';
import { SheetParts } from './parts/SheetParts';
import { TextParts } from './parts/TextParts';

/**
 * Each key serves as the button's text, as the value of `part` in the address and as the React
 * key, so renaming one breaks existing addresses. The order here is the order of the buttons.
 */
const PARTS = {
  texts: TextParts,
  buttons: ButtonParts,
  inputs: InputParts,
  selectors: SelectorParts,
  headers: HeaderParts,
  choices: CheckItemParts,
  charts: ChartParts,
  feedback: FeedbackParts,
  dialogs: DialogParts,
  sheets: SheetParts,
  lists: ListParts,
  cards: GridCardParts,
  plainCards: PlainCardParts,
  orderBooks: OrderBookParts,
  manual: ManualParts,
  creation: CreateFormParts,
  pages: PageParts,
  baskets: BasketParts,
  arbitrage: ArbitrageParts,
};
type PartName = keyof typeof PARTS;

/**
 * `Object.keys` is typed as `string[]`. The cast holds because `PARTS` is a literal with exactly
 * these keys.
 */
const partNames = Object.keys(PARTS) as PartName[];

/**
 * Read once when the module loads; null if the address has no `part`.
 */
const firstPart = new URLSearchParams(location.search).get('part');

export const KitPage = () => {
  const theme = useTheme();
  // Only an exact name counts: `?part=charts` opens the charts, but `?part=Charts` or no value at
  // all falls back to the texts.
  const [name, setName] = useState(partNames.find((part) => part === firstPart) ?? 'texts');
  // Another name means another component type, so React unmounts the old part and its state is
  // lost.
  const Part = PARTS[name];

  const choice = (text: string, onPress: () => void, isChosen = false) => (
    <Pressable key={text} role="button" onPress={onPress} style={styles.choice}>
      <PText style={{ color: isChosen ? theme.colorAccent : theme.colorTextAccent }}>{text}</PText>
    </Pressable>
  );

  return (
    <View style={[styles.page, { backgroundColor: theme.c_FFFFFF_17191C }]}>
      <ScrollView horizontal style={[styles.bar, { borderColor: theme.colorDivider }]}>
        {choice(theme.isLight ? 'Dark' : 'Light', () =>
          dispatch(TYPE_THEME_CHANGE_THEME, theme.isLight ? ThemeName.dark : ThemeName.light),
        )}
        {choice('Reverse', () => dispatch(TYPE_THEME_REVERSE_TICKER, !theme.reversed))}
        {partNames.map((part) => choice(part, () => setName(part), part === name))}
      </ScrollView>
      <Part />
    </View>
  );
};

/**
 * A ScrollView grows and shrinks by default. Without the two zeros, the bar wouldn't keep its
 * height of 44 beside the part below it.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: { flexGrow: 0, flexShrink: 0, height: 44, borderBottomWidth: 1 },
  choice: { justifyContent: 'center', paddingHorizontal: 10 },
});
