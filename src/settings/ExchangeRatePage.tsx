/*
 * Lists the currencies, narrows them by the search text and stores the one the user taps. The
 * checked currency comes from `useExchangeRate` and not from page state, so the check mark follows
 * the rate in use rather than the tap. While `setExchangeRate` runs, the progress display is
 * shown.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { showToast } from '../device/nativeHelpers';
import { setExchangeRate } from '../store/exchangeRateSlice';
import { CheckItemView2 } from '../widgets/CheckItemView2';
import { NavSearchBar } from '../widgets/NavSearchBar';
import { useProgressLoading } from '../widgets/useProgressLoading';
import { getSortedCurrencyList } from './currencies';

/**
 * Defined outside the page so that it stays the same component between renders. Defined inside, it
 * would be a new type each time, and React would rebuild every separator.
 */
const Gap = () => <View style={{ height: 18 }} />;

/** The page on which the user chooses the currency in which the app shows values. */
export const ExchangeRatePage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { currency } = useExchangeRate();
  const { show, dismiss, render } = useProgressLoading();
  // The function itself is passed, not its result, so the list is built once when the page opens
  // and keeps its order while the page is in use.
  const [currencies] = useState(getSortedCurrencyList);
  const [searchText, setSearchText] = useState('');
  // The ids are in capitals, so " eur " becomes "EUR" before the comparison. Only the start of the
  // code counts: "c" finds CAD, CHF, CNY and CZK. An empty search matches all currencies.
  const found = currencies.filter(({ id }) => id.startsWith(searchText.trim().toUpperCase()));

  const choose = async (id: string) => {
    // A tap on the current currency starts no request.
    if (id === currency) return;
    show();
    // A rejection becomes null, so `dismiss` below runs after a failure too, and a rejection and
    // an empty result lead to the same message.
    const rate = await setExchangeRate(id).catch(() => null);
    dismiss();
    if (!rate) showToast(str('network_error_retry_later'));
  };

  return (
    <View style={styles.page}>
      <NavSearchBar
        title={str('setting_item_currency')}
        placeholder={str('setting_item_currency_placeholder')}
        onTextChanged={setSearchText}
      />
      {found.length > 0 ? (
        <FlatList
          data={found}
          keyExtractor={({ id }) => id}
          ItemSeparatorComponent={Gap}
          contentContainerStyle={styles.list}
          // `handled` lets a tap select a currency while the keyboard is open. By default, the
          // first tap would only close the keyboard.
          keyboardShouldPersistTaps="handled"
          renderItem={({ item }) => (
            <CheckItemView2
              data={item}
              checked={item.id === currency}
              onPress={() => choose(item.id)}
            />
          )}
        />
      ) : (
        <View style={styles.empty}>
          <Text style={styles.emptyText}>{str('setting_item_currency_search_no_result')}</Text>
        </View>
      )}
      {render()}
    </View>
  );
};

export default ExchangeRatePage;

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { flex: 1, paddingTop: Constants.statusBarHeight },
    list: { paddingBottom: Constants.safeBottom + 24 },
    empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
    emptyText: { fontSize: 15, color: coloursOf(theme).textSoft },
  });
