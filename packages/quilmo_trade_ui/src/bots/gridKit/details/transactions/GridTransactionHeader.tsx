/*
 * Draws what stands above a grid bot's transactions: the trade counts, a heading, and blocks about
 * the coins at the start and the end of the bot. Most figures come from the parsed `detail`; only
 * the closing trade is fetched, through `useQueryExchangeClosedOrderList`. The blocks about kept
 * assets, released profit and the closing trade need a stopped bot, while the opening coins are
 * shown in either state. The smaller parts all take the same props, which the header passes on by
 * spreading.
 */
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../../kit/text/Constants';
import { PText } from '../../../../kit/text/PText';
import interestIcon from '../../../../resource/images/icon/interest.png';
import { botFacts } from '../../../types/botFacts';
import { isBorrowingGrid } from '../../../types/leveragedGrids';
import type { DetailSymbol } from '../DetailSymbol';
import type { ProOrderDetail } from '../parseProOrder';
import { HeaderBlock } from './HeaderBlock';
import { isPairedGrid } from './pairedTransactions';
import { useQueryExchangeClosedOrderList } from './useQueryExchangeClosedOrderList';

interface GridTransactionHeaderProps {
  theme: ThemeData;
  $st: Str;
  order: ExchangeOrder;
  detail: ProOrderDetail;
  /**
   * Gives the decimals of amounts and prices. Without it DEFAULT_DECIMALS applies.
   */
  exchangeSymbol?: DetailSymbol;
  exchangeDataProviderApi?: TradeAPIImpl;
  onInterestTouch: () => void;
  /**
   * Hides the interest button, even for a bot that borrows.
   */
  fromCopyTrade?: boolean;
}

/**
 * In milliseconds, like the timestamps it divides.
 */
const DAY = 24 * 60 * 60 * 1000;
const DEFAULT_DECIMALS = 6;
const { effectiveDecimal, formatterDecimalToStr } = NumberCommonUtils;

/** The average number of trades per day. A day that has just begun counts as a whole one. */
export const averagePerDay = (
  count: number,
  { timestamp, closedTimestamp }: Pick<ProOrderDetail, 'timestamp' | 'closedTimestamp'>,
  now: number,
): string => {
  // Counts up to the closing time, or up to now if that is missing or 0. A bot that is 25 hours
  // old has 1.04 days, rounded up to 2, so 5 trades give 2.5 per day.
  const days = Math.ceil(((closedTimestamp || now) - timestamp) / DAY);
  // Dashes appear if there are no trades, if the start is unknown, or if the end isn't after the
  // start. The last check also prevents a division by zero.
  return count && timestamp && days > 0
    ? new SafeDecimal(count).div(days).toDecimalPlaces(2).toFixed()
    : '--';
};

/**
 * Without the two props that only the header itself uses, so its remaining props can be spread
 * into each part.
 */
type PartProps = Omit<GridTransactionHeaderProps, 'exchangeDataProviderApi' | 'onInterestTouch'>;

const TradeCounts = ({ theme, $st, order, detail }: PartProps) => {
  const { surface, text, textSoft } = coloursOf(theme);
  const isPaired = isPairedGrid(order.orderType);
  // Paired grids keep their count in another field than the rest. A missing count is shown as 0,
  // and its average as dashes.
  const count = (isPaired ? detail.transactionAmount : detail.trx_history) ?? 0;
  // The figure for 24 hours is left out only if it is undefined; a count of 0 is still shown. The
  // titles are message ids and React keys at once, so they must differ.
  const figures = [
    ...(detail.trx_24h === undefined
      ? []
      : [{ title: 'grid_transaction_today', value: String(detail.trx_24h) }]),
    {
      title: isPaired ? 'old_grid_transaction_count' : 'grid_transaction_history',
      value: String(count),
    },
    { title: 'grid_transaction_avg', value: averagePerDay(count, detail, Date.now()) },
  ];
  return (
    <View style={[styles.figures, { backgroundColor: surface }]}>
      {figures.map(({ title, value }) => (
        <View key={title} style={styles.figure}>
          <PText style={[styles.small, { color: textSoft }]}>{$st(title)}</PText>
          <PText style={[styles.value, { color: text }]}>{value}</PText>
        </View>
      ))}
    </View>
  );
};

/** Functions that write an amount of the bot's base coin or quote coin. */
const amountTexts = ({ order, exchangeSymbol: symbol }: PartProps) => ({
  // The default turns an undefined amount into 0, so callers can pass optional fields directly.
  // Base amounts take their decimals from `symbol.amount`.
  inBase: (amount = 0) =>
    `${effectiveDecimal(amount, symbol?.amount ?? DEFAULT_DECIMALS)} ${order.baseDisplay}`,
  // Takes its decimals from `symbol.precision`. It also writes the average opening price, which is
  // in quote coins too.
  inQuote: (amount = 0) =>
    `${effectiveDecimal(amount, symbol?.precision ?? DEFAULT_DECIMALS)} ${order.quote}`,
});

/** Shows what a stopped grid has left to the user: coins, or the position of a futures grid. */
const KeptAssets = (props: PartProps) => {
  const { theme, $st, order, detail } = props;
  const note = [styles.small, styles.note, { color: coloursOf(theme).textSoft }];
  // The presence of this record, not the order type, decides between the futures note and the two
  // amounts.
  const futureGrid = order.exchangeFutureGridOrder;
  if (futureGrid) {
    // A futures grid that was stopped while it waited for its trigger price never had a position.
    const hasOpenedPosition = !futureGrid.condition || futureGrid.conditionTriggered;
    // A grid that never held a position draws nothing here, as there is nothing left to tell the
    // user about.
    return (
      hasOpenedPosition && <PText style={note}>{$st('transaction_grid_close_position_left')}</PText>
    );
  }
  const { inBase, inQuote } = amountTexts(props);
  return (
    <>
      <HeaderBlock
        renderTop
        topTitle={$st('transaction_grid_close_base_left', { base: order.baseDisplay })}
        topValue={inBase(detail.baseAmount)}
        renderBottom
        bottomTitle={$st('transaction_grid_close_quote_left', { quote: order.quote })}
        bottomValue={inQuote(detail.quoteAmount)}
      />
      <PText style={note}>{$st('transaction_grid_close_bottom_tip')}</PText>
    </>
  );
};

/** The coins with which the bot began, or the trade in which it got them. */
const OpeningCoins = (props: PartProps) => {
  const { $st, order, detail } = props;
  const { inBase, inQuote } = amountTexts(props);
  // The defaults let missing amounts fail the comparisons with 0 below.
  const { initBaseAmount = 0, initQuoteAmount = 0, openBaseAmount = 0, openAction } = detail;
  // Both amounts must be positive for the bot to count as started with two coins. With 0.5 base
  // and 0 quote, for instance, the code goes on to the opening trade instead.
  if (initBaseAmount > 0 && initQuoteAmount > 0) {
    return (
      <HeaderBlock
        renderTop
        topTitle={$st('transaction_grid_open_base_amount', { base: order.baseDisplay })}
        topValue={inBase(initBaseAmount)}
        renderBottom
        bottomTitle={$st('transaction_grid_open_quote_amount', { quote: order.quote })}
        bottomValue={inQuote(initQuoteAmount)}
      />
    );
  }
  // Undefined means that there is no opening trade to show. A price of 0 passes this check and
  // appears as dashes.
  if (detail.openInitPrice === undefined) return null;
  // The line with the amount needs a positive `openBaseAmount`; the line with the price is shown
  // in any case.
  return (
    <HeaderBlock
      renderTop={openBaseAmount > 0}
      topTitle={$st(
        openAction === 'buy' ? 'trade_create_init_buy_base' : 'trade_create_init_sell_base',
      )}
      topValue={inBase(Math.abs(openBaseAmount))}
      renderBottom
      bottomTitle={$st(
        openAction && openAction !== 'buy'
          ? 'trade_create_init_sell_avg_price'
          : 'trade_create_init_buy_base_avg_price',
      )}
      bottomValue={detail.openInitPrice ? inQuote(detail.openInitPrice) : '--'}
    />
  );
};

export const GridTransactionHeader = ({
  exchangeDataProviderApi: api,
  onInterestTouch,
  ...props
}: GridTransactionHeaderProps) => {
  const { theme, $st, order, detail, exchangeSymbol, fromCopyTrade } = props;
  const { text, textSoft } = coloursOf(theme);
  // A hook must run on every render, so it is called for running bots too, although its result is
  // used only after the bot has stopped.
  const [closingSide, closedAmount, closedPrice] = useQueryExchangeClosedOrderList(
    order,
    exchangeSymbol,
    api,
  );
  const { orderType, baseDisplay: base, quote } = order;
  const isRunning = order.state === ExchangeOrderStatus.submitted;
  const isPaired = isPairedGrid(orderType);
  // The comparison gives false for order types without an entry in `botFacts`.
  const releasesProfit = botFacts(orderType)?.releasesProfit === true;
  // Part of the message ids below: 'sell' gives `transaction_auto_sold_amount`, and any other
  // value gives `transaction_auto_buy_amount`. A missing side does no harm as long as amount or
  // price is missing too, since the block needs both.
  const closing = closingSide === 'sell' ? 'sold' : 'buy';
  const isBorrowing = isBorrowingGrid(orderType) && !fromCopyTrade;
  // The blocks for a stopped bot don't exclude each other. Kept assets require `convertCoin` to be
  // exactly false, so a bot whose detail lacks the field shows none.
  return (
    <View>
      <TradeCounts {...props} />
      <View style={styles.heading}>
        <PText role="heading" style={[styles.title, { color: text }]}>
          {$st(isPaired ? 'old_grid_transaction_record' : 'grid_transaction_detail_title')}
        </PText>
        {isBorrowing && (
          <Pressable
            role="button"
            aria-label={$st('grid_loan_interest_title')}
            hitSlop={13}
            onPress={onInterestTouch}
          >
            <Image source={interestIcon} style={styles.icon} />
          </Pressable>
        )}
      </View>
      <PText style={[styles.small, { color: textSoft }]}>
        {$st(isPaired ? 'old_grid_transaction_record_desc' : 'grid_transaction_detail_desc')}
      </PText>
      {!isRunning && detail.convertCoin === false && <KeptAssets {...props} />}
      {!isRunning && releasesProfit && (
        <HeaderBlock
          renderTop
          topTitle={$st('grid_profit_extract_4')}
          topValue={`${formatterDecimalToStr(detail.profitWithdraw ?? 0, 8)} ${quote}`}
        />
      )}
      {!isRunning && closedAmount && closedPrice && (
        <HeaderBlock
          renderTop
          topTitle={$st(`transaction_auto_${closing}_amount`)}
          topValue={`${closedAmount} ${base}`}
          renderBottom
          bottomTitle={$st(`transaction_auto_${closing}_avg_price`)}
          bottomValue={`${closedPrice} ${quote}`}
        />
      )}
      <OpeningCoins {...props} />
    </View>
  );
};

/**
 * The icon is 18 wide and its button adds a hit slop of 13 on each side, which makes a touch area
 * of 44. A change to one of them calls for a change to the other.
 */
const styles = StyleSheet.create({
  figures: { flexDirection: 'row', gap: 8, padding: 14, borderRadius: 12 },
  figure: { flex: 1, alignItems: 'center' },
  small: { fontSize: 11, lineHeight: 16 },
  value: { marginTop: 3, fontSize: 16, lineHeight: 22, fontWeight: Constants.bold },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 16, marginBottom: 4 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: Constants.bold },
  icon: { width: 18, height: 18 },
  note: { marginTop: 6 },
});
