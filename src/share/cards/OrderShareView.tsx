/*
 * Shows a bot's result as a card: heading, percentage and a row of figures. The order is first
 * revalued if it is a smart trade, and both the percentage and the cells are then computed from
 * that one valued order, so that they agree with each other. A new ticker renders the card again
 * with new figures.
 */
import { cutPrice, UiUtils } from '@kestrelvane/quilmo_trade_ui';
import {
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  liveTicker,
  valueOrder,
} from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { useTicker } from '../../markets/live/useTicker';
import { type NamedSymbol, useExchangeSymbol } from '../../markets/symbols/useExchangeSymbol';
import { AutoFitText } from '../../widgets/AutoFitText';
import { coinList, headlineOf, shareCells } from '../orderShareFigures';
import { cardSize, ShareCardFrame } from './ShareCardFrame';

const arbitrage: readonly string[] = [ExchangeOrderType.fsa, ExchangeOrderType.cm_fsa];

/**
 * Computes the profit of a smart trade at the latest price, which is cut to the pair's decimals like
 * on the bot's card. Until the first live price arrives, and for all other bots, returns the order's
 * own values.
 */
function useValuedOrder(order: ExchangeOrder, symbol: NamedSymbol | undefined) {
  const { base, quote, isRunning, orderType } = order;
  const isSmartTrade = orderType === ExchangeOrderType.smartTrade;
  // Hooks must run on every render, so the condition is in the argument: only a running smart
  // trade names an exchange.
  const ticker = useTicker(isSmartTrade && isRunning ? ExchangeID.QUILMOV2 : '', base, quote);
  // Both 0 and NaN become undefined, so that a missing price isn't taken for a price of 0.
  const price = Number(cutPrice(liveTicker(ticker), symbol)) || undefined;
  // A stopped smart trade is valued at once, with 0 if there is no price. A running one keeps the
  // order's own values until a price is there.
  const isValued = isSmartTrade && (!isRunning || price);
  return { price, valued: isValued ? valueOrder(order, price ?? 0) : order };
}

export const OrderShareView = ({ order }: { order: ExchangeOrder }) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const symbol = useExchangeSymbol(order.exchange, order.base, order.quote);
  const { price, valued } = useValuedOrder(order, symbol);
  const { percent } = headlineOf(valued);
  // The labels serve as React keys below, so no two cells of a card may have the same one.
  const cells = shareCells(valued, str, { live: price, precision: symbol?.precision });
  // A profit of exactly 0 counts as a gain here, in the heading as well as in the picture.
  const heading = arbitrage.includes(order.orderType)
    ? str('grid_share_fsa_title_7_days')
    : `${coinList(order)} ${str(percent >= 0 ? 'ROI' : 'grid_share_profit_negative')}`;

  return (
    <ShareCardFrame
      heading={heading}
      percent={percent}
      hasGainPicture={percent >= 0}
      headingTop={270}
    >
      <View style={styles.cells}>
        {cells.map(({ label, value, isWide }) => (
          <View key={label} style={isWide ? styles.wideCell : styles.cell}>
            <AutoFitText style={styles.label} numberOfLines={2}>
              {label}
            </AutoFitText>
            <AutoFitText style={styles.value}>{value}</AutoFitText>
          </View>
        ))}
      </View>
    </ShareCardFrame>
  );
};

/**
 * The cells share the row by weight: beside two normal cells, a wide one gets 1.5 / 3.5, about 43
 * % of the width without the gaps. They are aligned at the bottom, so that the values stay level
 * when one label needs two lines.
 */
const createStyles = (theme: ThemeData) => {
  const { text, textSoft } = coloursOf(theme);
  return StyleSheet.create({
    cells: {
      flexDirection: 'row',
      alignItems: 'flex-end',
      gap: 8,
      marginTop: UiUtils.autoWidth(8),
    },
    cell: { flex: 1 },
    wideCell: { flex: 1.5 },
    label: {
      fontSize: cardSize(12),
      lineHeight: cardSize(16),
      textAlign: 'center',
      color: textSoft,
    },
    value: {
      fontSize: cardSize(17),
      lineHeight: cardSize(24),
      fontWeight: Constants.bold,
      textAlign: 'center',
      color: text,
    },
  });
};
