/*
 * Draws the card of one exchange key on the page where the user chooses a market. `ExchangeItem`
 * decides which markets to offer and hands each `MarketRow` its part of the balance: `trade` for
 * spot, `swap` for futures. A row formats the worth of its coins and compares itself with the
 * selection in the store. Pressing it stores the new selection and leaves the page.
 */
import {
  type BalanceItem,
  checkMarketSupportFutureTrade,
  checkMarketSupportSpotTrade,
} from '@kestrelvane/trade_lib';
import { Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import arrowIcon from '../../images/icon/ic_right.png';
import { TradeRouterName } from '../../navigation/routeNames';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { useTradeSelectedInfo } from '../../store/tradeSelectedSlice';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import type { KeyBalance } from '../balances/keyBalances';
import { useWorthText } from '../balances/useWorthText';
import { toDisplayName } from '../keyInfoList';
import { updateTradeSelectedInfo } from '../tradeSelection';

interface ExchangeItemProps {
  item: KeyBalance;
  /**
   * The trading page that the user chooses a market for. Futures are offered only for the page of
   * bots.
   */
  from?: TradeRouterName;
}

/**
 * One of the user's exchange keys, with a row for its spot market and one for its futures market.
 */
export const ExchangeItem = ({ item: { keyInfo, balance }, from }: ExchangeItemProps) => {
  const styles = useStyle(createStyles);
  const hasSpot = checkMarketSupportSpotTrade(keyInfo.exchange);
  // Both conditions must hold: opened from another page than that of bots, an exchange with both
  // markets shows just its spot row.
  const hasFutures =
    from === TradeRouterName.Bot && checkMarketSupportFutureTrade(keyInfo.exchange);
  // An exchange that trades only futures ends here unless the page of bots asked, so no empty card
  // with a border appears.
  if (!hasSpot && !hasFutures) return null;
  return (
    <View style={styles.card}>
      {hasSpot && <MarketRow keyInfo={keyInfo} isFuture={false} rows={balance?.trade} />}
      {hasSpot && hasFutures && <View style={styles.divider} />}
      {hasFutures && <MarketRow keyInfo={keyInfo} isFuture rows={balance?.swap} />}
    </View>
  );
};

/**
 * Each row gets only the balances of its own market, so the two rows of a key show separate
 * totals.
 */
interface MarketRowProps extends Pick<KeyBalance, 'keyInfo'> {
  isFuture: boolean;
  /** The balances on this market; undefined until the key's balance is known. */
  rows?: readonly BalanceItem[];
}

const MarketRow = ({ keyInfo, isFuture, rows }: MarketRowProps) => {
  const str = useStr();
  // While `rows` is undefined, this function gives "-" in place of a figure, so the row can be
  // shown and pressed before its balance arrives.
  const worthText = useWorthText();
  const styles = useStyle(createStyles);
  const navigation = useNavigation();
  const { keyInfos } = useKeyInfoList();
  const selected = useTradeSelectedInfo();
  // Comparing the key alone would mark both rows of a card. Without a selection, the first
  // comparison is already false, so `selected.isFuture` isn't read.
  const isSelected = selected?.keyInfo.key_id === keyInfo.key_id && selected.isFuture === isFuture;

  // Selects by key id and market. The selection is updated before the page closes, and the page
  // closes only if there is one to go back to.
  const choose = () => {
    updateTradeSelectedInfo(keyInfos, { keyId: keyInfo.key_id, isFuture });
    if (navigation.canGoBack()) navigation.goBack();
  };

  // The name of the market goes in parentheses after the name of the key, because both rows of a
  // card share the latter.
  const market = str(isFuture ? 'trade_perpetual_title' : 'trade_spot_title');
  return (
    <Pressable style={styles.row} role="button" aria-selected={isSelected} onPress={choose}>
      <View style={[styles.mark, isSelected && styles.selectedMark]} />
      <IconCoinMarket type="market" target={keyInfo.exchange} size={18} />
      <View style={styles.texts}>
        <Text style={styles.title} numberOfLines={1}>
          {`${toDisplayName(keyInfo)}(${market})`}
        </Text>
        <Text style={styles.worth} numberOfLines={1}>
          {`${str('trade_page_balance')} ${worthText(rows)}`}
        </Text>
      </View>
      <Image source={arrowIcon} style={styles.arrow} />
    </Pressable>
  );
};

/**
 * The card clips its content, so that the coloured mark at the left edge follows the rounded
 * corners. The mark keeps its width of 5 when it has no colour, so selecting a row doesn't shift
 * its content.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    card: {
      marginBottom: 12,
      borderWidth: StyleSheet.hairlineWidth,
      borderRadius: 5,
      overflow: 'hidden',
      borderColor: theme.c_DBDEE6_393C43,
    },
    divider: { height: StyleSheet.hairlineWidth, backgroundColor: theme.c_DBDEE6_393C43 },
    row: { flexDirection: 'row', alignItems: 'center', height: 64 },
    mark: { width: 5, height: '100%', marginRight: 12 },
    selectedMark: { backgroundColor: theme.colorAccent },
    texts: { flex: 1, marginHorizontal: 8, gap: 3 },
    title: {
      fontSize: 16,
      lineHeight: 21,
      fontWeight: Constants.bold,
      color: theme.colorTextAccent,
    },
    worth: { fontSize: 12, lineHeight: 16, color: theme.c_6E727D_9AA0AA },
    arrow: { width: 25, height: 25, marginRight: 10 },
  });
