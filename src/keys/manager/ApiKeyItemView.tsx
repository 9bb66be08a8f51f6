/*
 * Shows one key in the list: its exchange, its name, a mark if it has expired, and its worth in
 * spot and futures. The balance comes from `useKeyBalance`, which may deliver a stored one first
 * and a fresh one later, and each change redraws the totals. A press anywhere on the row opens the
 * sheet with the actions for this key, which also receives the row's `navigation`.
 */
import {
  type BalanceItem,
  checkMarketSupportFutureTrade,
  checkMarketSupportSpotTrade,
} from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import expiredIcon from '../../images/keys/ic_expired.png';
import moreIcon from '../../images/keys/ic_more.png';
import { AppSheetSnap, useAppSheet } from '../../navigation/AppSheet';
import type { KeyInfo } from '../../store/AppStoreState';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import { useWorthText } from '../balances/useWorthText';
import { toDisplayName } from '../keyInfoList';
import { ApiKeyActionSheetView } from './ApiKeyActionSheetView';
import { useKeyBalance } from './useKeyBalance';

export const ApiKeyItemView = ({ keyInfo }: { keyInfo: KeyInfo }) => {
  const { exchange, isExpired } = keyInfo;
  const str = useStr();
  const worthText = useWorthText();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const sheet = useAppSheet();
  // Undefined until a stored or fetched balance arrives, and it stays so if neither does. The row
  // is shown anyway, so the code below reads it with `?.`.
  const balance = useKeyBalance(keyInfo);

  // Makes one total, such as the one for futures from 'future_title' and `balance?.swap`. `title`
  // is the id of a message and not the text itself. `rows` is undefined while the balance is
  // unknown, and `worthText` has to cope with that. An exchange that supports both spot and
  // futures gets two totals, one with a single market gets one.
  const worth = (title: string, rows: readonly BalanceItem[] | undefined) => (
    <Text style={styles.worth} numberOfLines={1}>
      {`${str(title)}: ${worthText(rows)}`}
    </Text>
  );

  // The height is chosen at the moment of the press, from the state of the key at that time. A
  // change to the rows of `ApiKeyActionSheetView` may need other snap points here.
  const showActions = () =>
    sheet.present(<ApiKeyActionSheetView keyInfo={keyInfo} navigation={navigation} />, {
      // The sheet of an expired key is higher, because it has one more row: "Update".
      snapPoints: [isExpired ? AppSheetSnap.middle : AppSheetSnap.small],
    });

  return (
    <Pressable style={styles.row} role="button" onPress={showActions}>
      <IconCoinMarket type="market" target={exchange} size={28} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text style={styles.name} numberOfLines={1}>
            {toDisplayName(keyInfo)}
          </Text>
          {isExpired && (
            <Image source={expiredIcon} style={styles.expired} aria-label={str('update_api')} />
          )}
        </View>
        <View style={styles.worths}>
          {checkMarketSupportSpotTrade(exchange) &&
            worth('trade_support_type_spot', balance?.trade)}
          {checkMarketSupportFutureTrade(exchange) && worth('future_title', balance?.swap)}
        </View>
      </View>
      <Image source={moreIcon} style={styles.more} />
    </Pressable>
  );
};

/**
 * Takes the colours from the theme, so it's passed to `useStyle` and not evaluated once for the
 * module. `name` and `worth` may shrink, which lets long texts be cut to one line and leaves room
 * for the icon of an expired key.
 */
const createStyles = (theme: ThemeData) => {
  const { line, text, textSoft } = coloursOf(theme);
  return StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 65,
      paddingVertical: 10,
      borderBottomWidth: 1,
      borderBottomColor: line,
    },
    texts: { flex: 1, marginHorizontal: 12, gap: 2 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    // The totals of spot and futures may take two lines, because amounts in rupiah are too long for
    // one.
    worths: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
    name: {
      flexShrink: 1,
      fontSize: 15,
      lineHeight: 21,
      fontWeight: Constants.bold,
      color: text,
    },
    expired: { width: 14, height: 14 },
    worth: { flexShrink: 1, fontSize: 12, lineHeight: 16, color: textSoft },
    more: { width: 20, height: 20 },
  });
};
