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
  exchangeSymbol?: DetailSymbol;
  exchangeDataProviderApi?: TradeAPIImpl;
  onInterestTouch: () => void;
  fromCopyTrade?: boolean;
}

const DAY = 24 * 60 * 60 * 1000;
const DEFAULT_DECIMALS = 6;
const { effectiveDecimal, formatterDecimalToStr } = NumberCommonUtils;

/** The average number of trades per day. A day that has just begun counts as a whole one. */
export const averagePerDay = (
  count: number,
  { timestamp, closedTimestamp }: Pick<ProOrderDetail, 'timestamp' | 'closedTimestamp'>,
  now: number,
): string => {
  const days = Math.ceil(((closedTimestamp || now) - timestamp) / DAY);
  return count && timestamp && days > 0
    ? new SafeDecimal(count).div(days).toDecimalPlaces(2).toFixed()
    : '--';
};

/** Shows how often the bot has traded, and the coins with which it began and ended. */
export const GridTransactionHeader = ({
  theme,
  $st,
  order,
  detail,
  exchangeSymbol: symbol,
  exchangeDataProviderApi: api,
  onInterestTouch,
  fromCopyTrade,
}: GridTransactionHeaderProps) => {
  const { surface, text, textSoft } = coloursOf(theme);
  const [closingSide, closedAmount, closedPrice] = useQueryExchangeClosedOrderList(
    order,
    symbol,
    api,
  );
  const { orderType, baseDisplay: base, quote } = order;
  const isRunning = order.state === ExchangeOrderStatus.submitted;
  const isPaired = isPairedGrid(orderType);
  const inBase = (amount = 0) =>
    `${effectiveDecimal(amount, symbol?.amount ?? DEFAULT_DECIMALS)} ${base}`;
  const inQuote = (amount = 0) =>
    `${effectiveDecimal(amount, symbol?.precision ?? DEFAULT_DECIMALS)} ${quote}`;

  const count = (isPaired ? detail.transactionAmount : detail.trx_history) ?? 0;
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

  const { initBaseAmount = 0, initQuoteAmount = 0, openBaseAmount = 0, openAction } = detail;
  const beganWithBoth = initBaseAmount > 0 && initQuoteAmount > 0;
  const hasKeptAssets = !isRunning && detail.convertCoin === false;
  const futureGrid = order.exchangeFutureGridOrder;
  // Whether a futures grid has ever held a position. It hasn't if it was stopped while it waited
  // for its trigger price.
  const hasOpenedPosition = futureGrid && (!futureGrid.condition || futureGrid.conditionTriggered);
  const releasesProfit = botFacts(orderType)?.releasesProfit === true;
  const closing = closingSide === 'sell' ? 'sold' : 'buy';
  const isBorrowing = isBorrowingGrid(orderType) && !fromCopyTrade;
  return (
    <View>
      <View style={[styles.figures, { backgroundColor: surface }]}>
        {figures.map(({ title, value }) => (
          <View key={title} style={styles.figure}>
            <PText style={[styles.small, { color: textSoft }]}>{$st(title)}</PText>
            <PText style={[styles.value, { color: text }]}>{value}</PText>
          </View>
        ))}
      </View>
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
      {hasKeptAssets && hasOpenedPosition && (
        <PText style={[styles.small, styles.note, { color: textSoft }]}>
          {$st('transaction_grid_close_position_left')}
        </PText>
      )}
      {hasKeptAssets && !futureGrid && (
        <>
          <HeaderBlock
            renderTop
            topTitle={$st('transaction_grid_close_base_left', { base })}
            topValue={inBase(detail.baseAmount)}
            renderBottom
            bottomTitle={$st('transaction_grid_close_quote_left', { quote })}
            bottomValue={inQuote(detail.quoteAmount)}
          />
          <PText style={[styles.small, styles.note, { color: textSoft }]}>
            {$st('transaction_grid_close_bottom_tip')}
          </PText>
        </>
      )}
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
      {detail.openInitPrice !== undefined && !beganWithBoth && (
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
      )}
      {beganWithBoth && (
        <HeaderBlock
          renderTop
          topTitle={$st('transaction_grid_open_base_amount', { base })}
          topValue={inBase(initBaseAmount)}
          renderBottom
          bottomTitle={$st('transaction_grid_open_quote_amount', { quote })}
          bottomValue={inQuote(initQuoteAmount)}
        />
      )}
    </View>
  );
};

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
