/*
 * Shows a TWAP bot as a single box: a header with the cancel control, the completed share and
 * average price, the amounts traded and left, a progress bar and the plan's totals. TwapCard reads
 * the plan once, takes the side, coins and derived values from twapFigures, and chooses its texts
 * and colours by side. The header gets the order and the callbacks from the card, and the wrappers
 * at the end supply the card's own props.
 */
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { type Str, useColours, useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import { CancelView } from '../../card/CancelView';
import { CardBox } from '../../card/CardBox';
import { CardTextButton } from '../../card/CardTextButton';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { exactFigure } from '../../card/exactFigure';
import { OrderCardInfoItem } from '../../card/OrderCardInfoItem';
import { OrderCardLoadingOverlay } from '../../card/OrderCardLoadingOverlay';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { RetryViewHOC } from '../../card/RetryViewHOC';
import { getOrderTypeDesc } from '../../types/orderTexts';
import { OrderCardProgress } from './OrderCardProgress';
import { twapFigures } from './twapFigures';

const { toNormalPrice } = NumberCommonUtils;
/**
 * In seconds, like the plan's interval. The period text drops any remainder: 90,000 s gives 1 day,
 * 5,400 s gives 1 hour, and anything under an hour gives 0 hours.
 */
const DAY = 24 * 60 * 60;

/** Formats a duration in whole days, or in whole hours if it is shorter than a day. */
const periodText = (seconds: number, $st: Str): string =>
  seconds < DAY
    ? `${Math.trunc(seconds / 3600)} ${$st('grid_order_lasting_hour')}`
    : `${Math.trunc(seconds / DAY)} ${$st('grid_order_lasting_day')}`;

type HeaderProps = Pick<WrappedCardProps, 'marketIcon' | 'isHaveMarketIcon' | 'onOrderCancel'> & {
  order: ExchangeOrder;
};

const DcaAndTwapHeader = ({ order, marketIcon, isHaveMarketIcon, onOrderCancel }: HeaderProps) => {
  const $st = useStr();
  const { text } = useColours();
  // An order may lack an exchange, and the icon callback is then given an empty string.
  const { exchange = '', base, baseDisplay, orderType } = order;
  // The cancel control gets the same title, so it names the bot as the header does.
  const title = `${baseDisplay} ${getOrderTypeDesc(orderType, $st)}`;
  // Depending on the flag, the icon is that of the exchange or of the base coin. The callback is
  // optional; without it the title stands alone.
  return (
    <View style={styles.header}>
      {isHaveMarketIcon
        ? marketIcon?.(exchange, 'market', 'small')
        : marketIcon?.(base, 'coin', 'small')}
      <OrderCardText role="heading" fontSize={14} color={text} style={styles.title}>
        {title}
      </OrderCardText>
      <CancelView order={order} cardTitle={title} cancelOrder={onOrderCancel} />
    </View>
  );
};

const TwapCard = (card: WrappedCardProps) => {
  const $st = useStr();
  const { rise, fall, text, textSoft } = useColours();
  const { exchangeOrder: order, onOrderDetail } = card;
  const plan = order.exchangeTWAPOrder;
  // The check comes after the hooks, so that their order stays the same whether or not the order
  // has a plan.
  if (!plan) return null;
  const { baseDisplay, quote, state } = order;
  const { isBuying, spentCoin, averagePrice, completed } = twapFigures(order, plan);
  const tone = isBuying ? rise : fall;
  // The traded amount is in the coin the bot receives: base coins for a purchase, quote coins for
  // a sale.
  const amount = toNormalPrice(exactFigure(plan.traded));
  // The rest is in the coin the bot spends. With a total of 100 USDT and 30 spent, 70 USDT are
  // left to buy with.
  const remaining = toNormalPrice(SafeDecimal.sub(plan.totalVolume, plan.investment));
  // No average exists before the first traded slice, and a placeholder is shown instead of a
  // price.
  const average = averagePrice ? toNormalPrice(averagePrice) : UNKNOWN_FIGURE;
  // The period counts the gaps between slices, one fewer than the slices: 25 slices an hour apart
  // span 24 hours, shown as 1 day. The overlay is the last child because later siblings are drawn
  // over earlier ones. The detail button appears only if the screen passes a handler for it.
  return (
    <CardBox style={styles.card}>
      <DcaAndTwapHeader
        order={order}
        marketIcon={card.marketIcon}
        isHaveMarketIcon={card.isHaveMarketIcon}
        onOrderCancel={card.onOrderCancel}
      />
      <View style={styles.headline}>
        <OrderCardText fontFamily="medium" fontSize={18} color={tone} textAlign="center">
          {`${$st(isBuying ? 'trading_buy' : 'trading_sell')} ${baseDisplay}: ${$st(
            'twap_complete_percent',
            { percent: completed },
          )}`}
        </OrderCardText>
        <OrderCardText fontSize={12} color={tone} textAlign="center">
          {`${$st(isBuying ? 'twap_avg_buy_price' : 'twap_avg_sell_price')}: ${average}${quote}`}
        </OrderCardText>
      </View>
      <View style={styles.ends}>
        <OrderCardText fontSize={11} color={textSoft}>
          {isBuying
            ? $st('twap_buy_progress_completed', { amount, base: baseDisplay })
            : $st('twap_sell_progress_completed', { amount, quote })}
        </OrderCardText>
        <OrderCardText fontSize={11} color={textSoft}>
          {isBuying
            ? $st('twap_buy_progress_left', { amount: remaining, quote })
            : $st('twap_sell_progress_left', { amount: remaining, base: baseDisplay })}
        </OrderCardText>
      </View>
      <OrderCardProgress order={order} />
      <View style={styles.ends}>
        <OrderCardInfoItem
          title={$st(isBuying ? 'trading_twap_buy_period' : 'trading_twap_sell_period')}
          value={periodText((plan.totalTimes - 1) * plan.interval, $st)}
          alignItemsValue="flex-start"
        />
        <OrderCardInfoItem
          title={`${$st('grid_alert_total_invest')}(${spentCoin})`}
          value={toNormalPrice(plan.totalVolume)}
        />
        <OrderCardInfoItem
          title={$st('twap_transactions')}
          value={String(plan.traded_count)}
          alignItemsValue="flex-end"
        />
      </View>
      {onOrderDetail && (
        <CardTextButton
          text={$st('grid_transaction_detail')}
          color={text}
          onPress={() => onOrderDetail(order)}
          style={styles.details}
        />
      )}
      {state === ExchangeOrderStatus.canceling && (
        <OrderCardLoadingOverlay title={$st('trade_canceling_loading_title')} />
      )}
    </CardBox>
  );
};

/** The card of a TWAP bot for screens without room for the buttons. */
export const TwapOrderCard = RetryViewHOC(orderProfitWrapped(TwapCard));

/**
 * The title takes the free width of the header, which pushes the cancel control to the far end.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: 12 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, height: 40 },
  title: { flex: 1, fontWeight: Constants.bold },
  headline: { gap: 4, marginVertical: 12 },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  details: { alignSelf: 'flex-end', marginTop: 15 },
});
