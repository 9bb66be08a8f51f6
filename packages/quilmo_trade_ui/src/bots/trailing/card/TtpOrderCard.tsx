/*
 * Renders the card of a trailing-stop order in two variants: a bot that sells coins the user
 * already has, and one that buys them first. A buy price of 0 marks the first variant, which
 * changes the header, the titles and the figures of both rows. The card also holds an offer to
 * take the profit, which repeats the card's own summary. A filled order with a profit gets a share
 * button in place of the usual actions.
 */
import {
  decimalText,
  ExchangeOrderStatus,
  NumberCommonUtils,
  trailingStopInvestment,
} from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { CardTextButton } from '../../card/CardTextButton';
import { exactFigure } from '../../card/exactFigure';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { BotCardFrame, CardActions } from '../../cardFrame/BotCardFrame';
import { CardEndRow, CardFigure, CardPrice, CardRow } from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { filledText } from '../../cardFrame/cardTexts';
import { TrailingPercent } from '../../cardFrame/saleFigures';
import {
  OFFER_HEIGHT,
  TakeProfitOffer,
  useProfitOffer,
} from '../../money/takeProfit/TakeProfitOffer';

const { getFormatValueString, toNormalPrice } = NumberCommonUtils;

const TtpOrderCardView = (card: WrappedCardProps) => {
  const $st = useStr();
  const { brand } = useColours();
  const { exchangeOrder: order, profit, onOrderShare } = card;
  // Called before the check for a bot, because an early return between hooks would change their
  // number from one render to the next.
  const offer = useProfitOffer(order);
  const bot = order.exchangeTrailingStopLimitOrder;
  if (!bot) return null;
  const { state, isRunning, baseDisplay } = order;
  const { buy, amount, buy_amount, average_buy_price } = bot;
  const quote = order.quote.toUpperCase();
  // The creation form sends a buy price of 0 for a plain sale, so 0 here means that there was
  // nothing to buy, not that a price is missing.
  const haveBase = buy === 0;
  // Kept exact, because the summary needs it both as formatted text and as a plain number.
  const investment = exactFigure(trailingStopInvestment(bot));
  const withBaseUnit = (id: string) => `${$st(id)} (${baseDisplay})`;
  // The same element appears in the card and inside the offer, so both show the same figures.
  const summary = (
    <CardSummary
      left={{
        title: $st('grid_invest_pro'),
        unit: quote,
        value: getFormatValueString(investment, 4),
      }}
      right={{
        title: $st(isRunning ? 'grid_alert_unrealized_profit' : 'grid_detail_realized_profit'),
        unit: quote,
      }}
      ttpProfit={profit}
      ttpInvest={investment.toNumber()}
    />
  );
  // While the offer is open, the card is at least as high as OFFER_HEIGHT. An average buy price
  // that is missing or 0 falls back to the set price: with buy at 100 and an average of 0, the
  // card shows 100. Sharing needs both a filled order and a profit above 0, so a filled order that
  // broke even or lost money keeps the usual actions. If no onOrderShare was passed, pressing the
  // share button does nothing.
  return (
    <BotCardFrame
      card={card}
      header={{ haveBase }}
      minHeight={offer.isOpen ? OFFER_HEIGHT : undefined}
    >
      {summary}
      <CardRow>
        <CardFigure
          title={$st(
            haveBase
              ? 'trailing_stop_limit_order_trigger_price'
              : 'trailing_stop_limit_order_buy_price',
          )}
          value={decimalText(haveBase ? bot.trigger : buy)}
          unit={quote}
        />
        {haveBase ? (
          <CardFigure
            title={withBaseUnit('trailing_stop_limit_order_sell_quantity')}
            value={decimalText(amount)}
          />
        ) : (
          <CardFigure
            title={$st('trailing_stop_limit_order_average_buy_price')}
            value={toNormalPrice(average_buy_price || buy)}
            unit={quote}
          />
        )}
        <TrailingPercent fraction={bot.trailing_percentage} />
      </CardRow>
      <CardRow>
        <CardPrice title={$st('grid_current_price')} />
        {!haveBase && (
          <CardFigure
            title={withBaseUnit('trailing_stop_limit_order_buy_quantity')}
            value={filledText(amount, buy_amount, decimalText, $st)}
            isWide
            isAtEnd
          />
        )}
      </CardRow>
      <CardEndRow />
      {state === ExchangeOrderStatus.filled && profit > 0 ? (
        <CardTextButton
          text={$st('grid_order_share')}
          color={brand}
          fontSize={12}
          onPress={() => onOrderShare?.(order)}
          style={styles.share}
        />
      ) : (
        <CardActions />
      )}
      <TakeProfitOffer
        offer={offer}
        orderId={order.id}
        profit={profit}
        coin={quote}
        takeProfit={card.takeProfit}
      >
        {summary}
      </TakeProfitOffer>
    </BotCardFrame>
  );
};

/**
 * The card of a bot that follows a rising price, and sells when the price falls from its highest.
 */
export const TtpOrderCard = orderProfitWrapped(TtpOrderCardView);

const styles = StyleSheet.create({ share: { alignSelf: 'flex-end', marginTop: 16 } });
