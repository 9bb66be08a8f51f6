/*
 * Draws one row of the trade list: its number, its time and either the profit or a text on the
 * state of the trade, with the two orders below while it is expanded. The row holds no state. It
 * reports taps and the measured height of the orders under `data.key`, and its owner decides
 * through `isExpanded` what is shown. The latest price comes through a context instead of a prop,
 * so that a new price doesn't force the whole row to be drawn again.
 */
import {
  ExchangeOrderStatus,
  ExchangeOrderType,
  type GRID_TREND,
  NumberCommonUtils,
  type SafeDecimal,
} from '@kestrelvane/trade_lib';
import {
  coloursOf,
  type DateFormatter,
  type Str,
  Text,
  type ThemeData,
} from '@kestrelvane/ui_base';
import { memo, useContext } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import { HorizontalDivider } from '../../../../kit/widgets/HorizontalDivider';
import arrowDown from '../../../../resource/images/icon/arrow_down.png';
import arrowUp from '../../../../resource/images/icon/arrow_up.png';
import tipIcon from '../../../../resource/images/icon/grid_trading_tip.png';
import { UNKNOWN_FIGURE } from '../../../card/cardPriced';
import type { DetailSymbol } from '../DetailSymbol';
import { LatestPrice } from '../LiveList';
import { ExchangeOrderCard } from './ExchangeOrderCard';
import { PairedInfoTag, type PairedTransactionItem } from './pairedTransactions';
import { TextBadge } from './TextBadge';

/** What all rows of the list have in common. */
export interface SharedRowProps {
  /**
   * If it equals `base`, profits are converted at the latest price; otherwise the quote figure is
   * shown as it is.
   */
  earnCoin: string;
  orderStatus: ExchangeOrderStatus;
  /** Whether the bot closes its open trades at the market price when it stops. */
  closesTrades: boolean;
  orderType: ExchangeOrderType;
  /**
   * Not used by the row itself, but handed to the order cards with the other props.
   */
  trend?: GRID_TREND;
  base: string;
  quote: string;
  symbolInfo?: DetailSymbol;
  theme: ThemeData;
  $st: Str;
}

interface GridSpreadCardViewProps extends SharedRowProps {
  data: PairedTransactionItem;
  /** Undefined for types of bots whose trades aren't numbered. */
  numberText?: string;
  /**
   * The first row has rounded upper corners and no divider; the last has rounded lower corners. A
   * single row needs both flags.
   */
  isFirst: boolean;
  isLast: boolean;
  isExpanded: boolean;
  onToggle: (key: string) => void;
  /**
   * Called with the height of the orders below an expanded row. The list needs it to place the next
   * rows.
   */
  onOrdersHeight: (key: string, height: number) => void;
  dateFormatter: DateFormatter;
}

const { VIRTUAL_OPEN, INIT_SELL, STOP_MARKET_ORDER, BALANCE_ORDER } = PairedInfoTag;

type StateInfo = Pick<
  GridSpreadCardViewProps,
  'data' | 'orderStatus' | 'closesTrades' | 'orderType'
>;

/**
 * Message id of the text that a trade shows instead of a profit, such as "to be sold". Undefined
 * for trades without such a text.
 */
const stateTextId = ({
  data,
  orderStatus,
  closesTrades,
  orderType,
}: StateInfo): string | undefined => {
  const { tag, buyOrder, sellOrder } = data;
  // Only a trade with exactly one order has such a text. Both orders make it complete, and with
  // neither there is nothing to wait for; the comparison is true in both cases.
  if (tag === INIT_SELL || tag === BALANCE_ORDER || Boolean(buyOrder) === Boolean(sellOrder)) {
    return undefined;
  }
  const isFuture = orderType === ExchangeOrderType.gridFuture;
  // While the bot runs, the text names the order still to come: a lone buy waits for its sell, a
  // lone sell for its buy. Futures use one text for both.
  if (orderStatus === ExchangeOrderStatus.submitted) {
    if (isFuture) return 'trade_future_transaction_to_be_stopped';
    return buyOrder ? 'grid_transaction_to_be_sold' : 'grid_transaction_to_be_bought';
  }
  // The bot has stopped, so the second order won't come. Only spot bots that leave their trades
  // open tell a missing sell from a missing buy.
  if (isFuture || closesTrades) return 'grid_future_transaction_cancel';
  return buyOrder ? 'grid_transaction_cancel' : 'grid_transaction_cancel_buy';
};

/**
 * Looks at the tags of the single orders, whereas `stateTextId` looks at the tag of the pair.
 * INIT_SELL counts only on the sell order.
 */
const isCreation = ({ buyOrder, sellOrder }: PairedTransactionItem): boolean =>
  buyOrder?.tag === VIRTUAL_OPEN || sellOrder?.tag === VIRTUAL_OPEN || sellOrder?.tag === INIT_SELL;

/**
 * The part below an expanded row, with the sell above the buy. The whole set of props is spread
 * into each order card, which takes from it the trend, coins, symbol, formatter and theme.
 */
const Details = (props: GridSpreadCardViewProps) => {
  const { data, orderStatus, orderType, theme, $st, base } = props;
  const { tag, sellOrder, buyOrder, profit } = data;
  const { textSoft, textFaint, field } = coloursOf(theme);
  const isFuture = orderType === ExchangeOrderType.gridFuture;
  const isRunning = orderStatus === ExchangeOrderStatus.submitted;
  // The row mounts this part only if there is an order, so a missing sell means that the buy is
  // there. The placeholder then stands where the sell will appear, unless the tag rules out a
  // later sell.
  const willBeSold = isRunning && !sellOrder && tag !== STOP_MARKET_ORDER && tag !== BALANCE_ORDER;
  // Undefined without a profit, which leads to the neutral tip below.
  const isLoss = profit?.lessThan(0);
  return (
    <View
      onLayout={({ nativeEvent }) => props.onOrdersHeight(data.key, nativeEvent.layout.height)}
      style={styles.details}
    >
      {sellOrder && <ExchangeOrderCard {...props} order={sellOrder} isFuture={isFuture} />}
      {willBeSold && (
        <View style={styles.waiting}>
          <TextBadge background={field} colour={textSoft}>
            {$st('grid_transaction_sell', { base })}
          </TextBadge>
          <PText style={[styles.note, { color: textSoft }]}>
            {$st('grid_transaction_to_sold', { base })}
          </PText>
        </View>
      )}
      {buyOrder && <ExchangeOrderCard {...props} order={buyOrder} isFuture={isFuture} />}
      {isCreation(data) && (
        <>
          <HorizontalDivider />
          <View style={styles.tip}>
            <Image source={tipIcon} style={styles.tipIcon} />
            <PText style={[styles.note, { color: textFaint }]}>
              {isLoss
                ? $st('grid_transaction_bottom_tip_negative', { base })
                : $st('grid_transaction_bottom_tip')}
            </PText>
          </View>
        </>
      )}
    </View>
  );
};

/**
 * Adds a plus sign to gains only; losses bring their own minus sign.
 */
const profitText = (profit: SafeDecimal): string =>
  `${profit.greaterThan(0) ? '+' : ''}${NumberCommonUtils.effectiveDecimal(profit, 8)}`;

/**
 * A profit in quote coins, converted into base coins at the latest price or, for a stopped bot, at
 * its closing price.
 */
const ProfitInBase = ({ profit }: { profit: SafeDecimal }) => {
  // Reading the context here limits the redraw on a new price to this text. A profit of 12 at a
  // price of 60000 gives 12 / 60000 = 0.0002 base coins. Until a price is known, the placeholder
  // stands in and nothing is divided.
  const latest = useContext(LatestPrice);
  return <Text>{latest ? profitText(profit.div(latest)) : UNKNOWN_FIGURE}</Text>;
};

/**
 * A row with one trade of the bot: a buy, the sell that belongs to it, and the profit. A tap shows
 * the two orders.
 */
export const GridSpreadCardView = memo((props: GridSpreadCardViewProps) => {
  // `memo` compares the props shallowly. The row is skipped only if the owner passes the same
  // `data` object and the same callbacks again, and a `data` object changed in place would not be
  // redrawn.
  const {
    data,
    numberText,
    isFirst,
    isLast,
    isExpanded,
    onToggle,
    earnCoin,
    base,
    dateFormatter,
    theme,
    $st,
  } = props;
  const { rise, fall, text, textSoft, surface } = coloursOf(theme);
  const { profit } = data;
  // A profit of exactly zero is treated like none, so the row shows its state text or dashes.
  const hasProfit = profit !== undefined && !profit.isZero();
  const isGain = hasProfit && profit.greaterThan(0);
  const stateId = stateTextId(props);
  // A trade without orders can still be tapped and turns its arrow, but it shows no details and so
  // reports no height.
  const hasOrders = Boolean(data.buyOrder ?? data.sellOrder);
  return (
    <View
      style={[
        styles.card,
        { backgroundColor: surface },
        isFirst && styles.first,
        isLast && styles.last,
      ]}
    >
      <Pressable
        role="button"
        aria-expanded={isExpanded}
        onPress={() => onToggle(data.key)}
        style={[
          styles.row,
          !isFirst && { borderTopWidth: 0.5, borderTopColor: theme.colorDivider },
        ]}
      >
        {numberText && <PText style={[styles.number, { color: textSoft }]}>{numberText}</PText>}
        <PText style={[styles.time, { color: textSoft }]}>
          {dateFormatter.month_minute(data.lastTradeTimestamp)}
        </PText>
        {hasProfit ? (
          <>
            <PText style={[styles.profit, { color: isGain ? rise : fall }]}>
              {earnCoin === base ? <ProfitInBase profit={profit} /> : profitText(profit)}
            </PText>
            <PText style={[styles.coin, { color: isGain ? rise : fall }]}>{earnCoin}</PText>
          </>
        ) : (
          <PText style={[styles.time, styles.state, { color: text }]}>
            {stateId ? $st(stateId) : '--'}
          </PText>
        )}
        <Image
          source={isExpanded ? arrowUp : arrowDown}
          style={[styles.arrow, { tintColor: isGain ? rise : textSoft }]}
        />
      </Pressable>
      {isExpanded && hasOrders && <Details {...props} />}
    </View>
  );
});

/** The height of a row that doesn't show its orders. */
export const ROW_HEIGHT = 52;

/**
 * `row` takes its height from ROW_HEIGHT, so the drawn row and the exported figure can't drift
 * apart. React Native counts borders as part of the height, so the divider doesn't make a row
 * taller.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: 12, paddingHorizontal: 14 },
  first: { borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  last: { borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  row: { flexDirection: 'row', alignItems: 'center', height: ROW_HEIGHT },
  number: { width: '20%', fontSize: 12, lineHeight: 17 },
  time: { fontSize: 12, lineHeight: 17 },
  state: { flex: 1, marginLeft: 8, textAlign: 'right' },
  profit: {
    flex: 1,
    marginLeft: 8,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: Constants.bold,
    textAlign: 'right',
  },
  coin: { marginLeft: 3, fontSize: 10, lineHeight: 14 },
  arrow: { width: 10, height: 6, marginLeft: 8 },
  details: { paddingBottom: 12 },
  waiting: { alignItems: 'flex-start', gap: 8, paddingVertical: 10 },
  note: { flexShrink: 1, fontSize: 11, lineHeight: 16 },
  tip: { flexDirection: 'row', gap: 6, paddingTop: 10 },
  tipIcon: { width: 14, height: 14, marginTop: 1 },
});
