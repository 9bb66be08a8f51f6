/*
 * Draws one coin of an API key as a row of three columns: name over price, balance over available
 * amount, and value over today's change. Amounts and price come with the row, while the opening
 * price is looked up by exchange and currency, and the change follows from both. A tap opens the
 * coin's market page, except on a futures row, where it shows a toast. Hiding the balance masks
 * the amounts, the value and the change but not the price, which tells nothing about what the user
 * owns.
 */
import { toast } from '@kestrelvane/quilmo_trade_ui';
import type { SafeDecimal } from '@kestrelvane/trade_lib';
import { useStn, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { HIDDEN_FIGURE } from '../keys/balances/useWorthText';
import { openCoinMarketPage } from '../markets/openCoinMarketPage';
import { parseSymbolInfo } from '../markets/parseSymbolInfo';
import { AutoFitText } from '../widgets/AutoFitText';
import { IconCoinMarket } from '../widgets/IconCoinMarket';
import { type PortfolioBalanceRow, rowValue } from './balanceRows';
import { createPortfolioStyles } from './portfolioStyles';
import { coinChange } from './totalBalanceFigures';
import { changeText, useDollarText } from './useDollarText';
import { useTodayInitPrice } from './useTodayInitPrice';

interface BalanceItemViewProps {
  item: PortfolioBalanceRow;
  /**
   * The last row closes the card that BalanceHeader has opened; the others get the line style
   * instead.
   */
  isLast: boolean;
  hideBalance: boolean;
}

/**
 * `item` is compared by identity, so a changed balance must arrive as a new object: one changed in
 * place wouldn't render the row.
 */
export const BalanceItemView = memo(({ item, isLast, hideBalance }: BalanceItemViewProps) => {
  const { currency, keyInfo, isFuture, price } = item;
  const { exchange } = keyInfo;
  const str = useStr();
  const stn = useStn();
  const text = useDollarText();
  const shared = useStyle(createPortfolioStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const openingPrice = useTodayInitPrice(exchange, currency);
  const coin = parseSymbolInfo({ base: currency, exchange });
  // Without a change, `changeText` gets undefined and the row has no tone.
  const today = item.isOld || coin.isFuture ? undefined : coinChange(item, openingPrice);
  const tone = !hideBalance && today && (today.percent < 0 ? shared.fall : shared.rise);
  // Shows "-" for a coin without a price: 0 would mean that the coin is worthless.
  const amountOrDash = (dollars: SafeDecimal | number) => (price ? text.amount(dollars) : '-');

  const open = () => {
    if (isFuture) toast(str('coin_related_pairs_not_exist'));
    else openCoinMarketPage(navigation, currency, undefined, exchange).catch(() => {});
  };

  return (
    <Pressable
      style={[shared.card, styles.row, isLast ? shared.cardEnd : shared.line]}
      role="button"
      onPress={open}
    >
      <View style={styles.coin}>
        <IconCoinMarket target={coin.baseIcon} size={28} />
        <View style={styles.name}>
          {/* The long name of a futures row would be unreadably small on one line. */}
          <AutoFitText style={shared.figure} numberOfLines={isFuture ? 2 : 1}>
            {coin.baseDisplay + (isFuture ? `\u200B(${str('trade_perpetual_title')})` : '')}
          </AutoFitText>
          <AutoFitText style={shared.note}>{amountOrDash(price)}</AutoFitText>
        </View>
      </View>
      <View style={styles.column}>
        <AutoFitText style={[shared.figure, shared.right]}>
          {hideBalance ? HIDDEN_FIGURE : stn(item.balance)}
        </AutoFitText>
        <AutoFitText style={[shared.note, shared.right]}>
          {hideBalance ? '' : stn(item.available)}
        </AutoFitText>
      </View>
      <View style={styles.column}>
        <AutoFitText style={[shared.figure, shared.right]}>
          {hideBalance ? HIDDEN_FIGURE : amountOrDash(rowValue(item))}
        </AutoFitText>
        <AutoFitText style={[shared.note, shared.plain, shared.right, tone]}>
          {hideBalance ? '' : changeText(text, today)}
        </AutoFitText>
      </View>
    </Pressable>
  );
});

/**
 * The row height is fixed, so a futures name on two lines has to fit into it as well.
 */
const styles = StyleSheet.create({
  row: { height: 65, flexDirection: 'row', alignItems: 'center', gap: 8 },
  coin: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  name: { flex: 1, marginLeft: 8 },
  column: { flex: 1 },
});
