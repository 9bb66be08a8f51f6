/*
 * Turns an order with a plan of repeated purchases into a card: the investment and the profit at
 * the top, then the rhythm and size of the purchases, the prices and the amount bought. Most
 * figures come from the plan inside the order, while the pair's details serve to format the
 * average price. The exported card is this one inside two wrappers.
 */
import {
  decimalText,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { type Str, useStr } from '@kestrelvane/ui_base';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { getFormatTimeLasting, wholeHours } from '../../card/duration';
import { exactFigure } from '../../card/exactFigure';
import { OrderCardProgressItem } from '../../card/OrderCardProgressItem';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { planClosedAt } from '../../card/planClosedAt';
import { RetryViewHOC } from '../../card/RetryViewHOC';
import { BotCardFrame, CardActions } from '../../cardFrame/BotCardFrame';
import { CardDetails, CardEndRow, CardFigure, CardPrice, CardRow } from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { pairPriceText } from '../../cardFrame/cardTexts';

/**
 * Formats the time between two purchases in whole hours, like "24 h". Less than an hour is shown in
 * minutes.
 */
const frequencyText = (seconds: number, $st: Str): string => {
  const milliseconds = seconds * 1000;
  const hours = wholeHours(milliseconds);
  // `wholeHours` returns text, so the check is for '00' and not for 0. An interval of 600 seconds
  // is 600000 milliseconds, which has no whole hour and is therefore shown in minutes.
  return hours === '00'
    ? `${getFormatTimeLasting(milliseconds).minute} ${$st('grid_order_lasting_minute')}`
    : `${hours} ${$st('grid_order_lasting_hour')}`;
};

const DcaCard = (card: WrappedCardProps) => {
  const $st = useStr();
  const { exchangeOrder: order, symbolInfo } = card;
  const plan = order.exchangeAIPOrder;
  // Without a plan there is nothing to draw. The hook above must stay before this return, because
  // React needs the same hooks in each render.
  if (!plan) return null;
  const { state, isRunning, baseDisplay } = order;
  const { investment, traded } = plan;
  const quote = order.quote.toUpperCase();
  // The average is what was spent divided by what was bought: 100 USDT for 0.05 coins gives 2000.
  // Before the first purchase `traded` is 0 or missing, and the placeholder avoids a division by
  // it.
  const averagePrice = traded
    ? pairPriceText(SafeDecimal.div(investment, traded), symbolInfo)
    : UNKNOWN_FIGURE;
  // The cover lies over the card only while the bot is being cancelled, and the progress row
  // exists only while it runs.
  return (
    <BotCardFrame
      card={card}
      header={{ closeTimestamp: planClosedAt(order) }}
      cover={state === ExchangeOrderStatus.canceling ? 'trade_canceling_loading_title' : undefined}
    >
      <CardSummary
        left={{
          title: $st('grid_invest_pro'),
          unit: quote,
          value: NumberCommonUtils.toNormalPrice(exactFigure(investment)),
        }}
        right={{ title: $st('grid_total_profit_pro'), unit: quote }}
      />
      <CardDetails>
        <CardRow>
          <CardFigure title={$st('aipcard_frequency')} value={frequencyText(plan.interval, $st)} />
          <CardFigure
            title={$st('aipcard_unit_investment')}
            value={decimalText(plan.perVolume)}
            unit={quote}
          />
          <CardFigure
            title={$st('aipcard_transactions')}
            value={String(plan.traded_count)}
            isAtEnd
          />
        </CardRow>
        <CardRow>
          <CardPrice title={$st('grid_current_price')} />
          <CardFigure title={$st('aipcard_average_buy_price')} value={averagePrice} unit={quote} />
          <CardFigure
            title={$st('aipcard_buy_amount')}
            value={decimalText(traded)}
            unit={baseDisplay}
            isAtEnd
          />
        </CardRow>
        {isRunning && (
          <CardRow>
            <OrderCardProgressItem title={$st('aipcard_frequency')} order={order} />
          </CardRow>
        )}
        <CardEndRow />
      </CardDetails>
      <CardActions onShareClick={card.onOrderShare} onDetailClick={card.onOrderDetail} />
    </BotCardFrame>
  );
};

/**
 * `RetryViewHOC` is the outer wrapper, so it surrounds the profit wrapper as well as the card.
 */
export const DcaOrderCardV2 = RetryViewHOC(orderProfitWrapped(DcaCard));
