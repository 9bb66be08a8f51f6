/*
 * Lists three scopes in a sheet and reports the one that the user presses. "All" and "current" are
 * reported at once, while the third row closes the sheet, opens the host's pair picker and reports
 * only after a pair has been picked. The component keeps no choice of its own: the mark comes from
 * a prop, and each choice goes to the host and, if given, to the view that opened the sheet.
 */
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import type { SelectedPair } from '../../bots/list/orderSections';
import { HistoryOrderType, OrderPairType } from '../../bots/types/tradeEnums';
import { TouchableOpacity } from '../../kit/buttons/TouchableOpacity';
import { SheetScrollView } from '../../kit/sheets/SheetScrollView';
import { useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import check from '../../resource/images/check.png';

/** The part of the navigator that opens the host app's pair picker. */
interface SymbolPickerNavigation<Symbol extends SelectedPair> {
  /**
   * The callback travels as a route param, so the picker can deliver its result after this sheet
   * has gone.
   */
  navigate(screen: 'symbolPicker', params: { onSymbolPickResult: (symbol: Symbol) => void }): void;
}

/** A looked-up pair becomes the current pair, so `appointed` is never reported. */
export type PairScopeName = Exclude<HistoryOrderType, 'appointed'>;

/**
 * `Symbol` is the host's own pair type: what the picker delivers reaches `onSelectSymbolChanged`
 * with all its fields, while the selector itself needs only a `SelectedPair`.
 */
export interface PairSelectorProps<Symbol extends SelectedPair> {
  exchangeSymbolInfo: SelectedPair;
  /**
   * Only decides which row is marked; pressing a row does not change it here.
   */
  orderPairType: HistoryOrderType;
  setCurrentOrderPairType: (pairScope: OrderPairType) => void;
  /**
   * Gets the same choice as `setCurrentOrderPairType`, for the view that has opened the selector.
   */
  changeLocalOrderPairType?: (type: PairScopeName) => void;
  onSelectSymbolChanged: (symbol: Symbol) => void;
  navigation: SymbolPickerNavigation<Symbol>;
}

/** How long the sheet takes to close: the pair picker opens only then. */
const CLOSING_MS = 500;

/** Lets the user choose whether the history shows all pairs, the current pair or another pair. */
export const PairSelector = <Symbol extends SelectedPair>({
  exchangeSymbolInfo: { baseDisplay, quote },
  orderPairType,
  setCurrentOrderPairType,
  changeLocalOrderPairType,
  onSelectSymbolChanged,
  navigation,
}: PairSelectorProps<Symbol>) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const appSheet = useAppSheet();

  // The host gets the enum's value and the opener the name, both from the same `type`, so the two
  // cannot drift apart.
  const reportChoice = (type: PairScopeName) => {
    setCurrentOrderPairType(OrderPairType[type]);
    changeLocalOrderPairType?.(type);
  };
  // The pair is handed over before the scope. In the reverse order the host would hear "current"
  // while it still held the old pair.
  const onSymbolPickResult = (symbol: Symbol) => {
    onSelectSymbolChanged(symbol);
    reportChoice(HistoryOrderType.current);
  };
  // Pressing the row that is already marked also closes the sheet and reports its scope again.
  const choose = (type: HistoryOrderType) => {
    appSheet.dismissAll();
    // Nothing is reported yet, so leaving the picker without a pair keeps the former scope. The
    // timer does not depend on this component staying mounted, which matters because the sheet is
    // closing.
    if (type === HistoryOrderType.appointed) {
      setTimeout(() => navigation.navigate('symbolPicker', { onSymbolPickResult }), CLOSING_MS);
      return;
    }
    // The choice is reported directly, not in an effect: the sheet may unmount before its effects
    // run.
    reportChoice(type);
  };

  // The names in the second row come from `exchangeSymbolInfo`, so it shows which pair "current"
  // stands for, for example BTC and USDT.
  const rows = [
    [HistoryOrderType.all, str('order_history_title_all')],
    [HistoryOrderType.current, str('order_history_title_conjecture', { base: baseDisplay, quote })],
    [HistoryOrderType.appointed, str('order_history_title_search')],
  ] as const;
  return (
    <SheetScrollView contentContainerStyle={styles.content}>
      <PText role="heading" style={styles.title}>
        {str('manual_history_filter')}
      </PText>
      <View role="radiogroup" style={styles.rows}>
        {rows.map(([type, title]) => {
          // `HistoryOrder` passes only "all" or "current", so the search row is never marked
          // there, even after a pair was looked up.
          const isChosen = type === orderPairType;
          return (
            <TouchableOpacity
              key={type}
              accessibilityRole="radio"
              aria-checked={isChosen}
              onPress={() => choose(type)}
              style={[styles.row, isChosen && styles.chosen]}
            >
              <PText numberOfLines={1} style={[styles.text, isChosen && styles.chosenText]}>
                {title}
              </PText>
              {isChosen && <Image source={check} style={styles.check} />}
            </TouchableOpacity>
          );
        })}
      </View>
    </SheetScrollView>
  );
};

/**
 * The radius of 24 is half the row's height of 48, which gives fully round ends; the two must
 * change together. `chosen` and `chosenText` override only some values and so have to follow the
 * base styles in the arrays.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    content: { paddingTop: 20, paddingHorizontal: 28, paddingBottom: Constants.bottomOffset },
    title: { fontSize: 20, fontWeight: Constants.bold, textAlign: 'center', color: colours.text },
    rows: { marginTop: 24, gap: 14 },
    row: {
      height: 48,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 20,
      borderWidth: 1,
      borderRadius: 24,
      borderColor: colours.edge,
    },
    chosen: { borderColor: colours.brand },
    text: { flexShrink: 1, fontSize: 14, color: colours.text },
    chosenText: { fontWeight: Constants.bold, color: colours.brand },
    check: { width: 12, height: 9, marginLeft: 8, tintColor: colours.brand },
  });
};
