/*
 * Takes the place of a borrowing form when `WithLeverages` has no choices to offer. The button
 * opens the symbol picker for the selected key's exchange, and the picked symbol goes to
 * `selectPair` through a callback in the route's parameters.
 */
import { PButton, PButtonType } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import type { SymbolPickParams } from '../../../markets/symbolPick/SymbolPickParams';
import { TickerPageName } from '../../../markets/symbolPick/TickerPageName';
import { AppRouterName } from '../../../navigation/routeNames';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { selectPair } from '../../selectPair';

/** Says that the pair has no leverage, and lets the user choose another pair. */
export const LevUnAvailableView = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const selected = useTradeSelectedInfo();

  const choosePair = () => {
    // Without a selection there is no exchange to pick from, so the press does nothing.
    if (!selected) return;
    const params: SymbolPickParams = {
      initialPage: TickerPageName.FUTURE,
      exchange: selected.keyInfo.exchange,
      isFuture: false,
      // Uses the selection from the moment of the press, even if the store's selection changes
      // while the picker is open.
      onResult: (symbol) => selectPair(selected, symbol),
    };
    navigation.navigate(AppRouterName.SymbolPick, params);
  };

  return (
    <View style={styles.page}>
      <Text style={styles.text}>{str('drawer_leverage_unavailable_desc')}</Text>
      <PButton
        type={PButtonType.primary}
        text={str('drawer_leverage_select_symbol')}
        onPress={choosePair}
        style={styles.button}
      />
    </View>
  );
};

/**
 * Stays outside the component, so `useStyle` gets the same function on each render. The text
 * colour depends on the theme.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 20 },
    text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: coloursOf(theme).textSoft },
    button: { minWidth: 200 },
  });
