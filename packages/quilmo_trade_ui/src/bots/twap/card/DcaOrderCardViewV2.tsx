/*
 * Shows a TWAP bot as a card with a summary, a row of figures and, while the bot runs, a countdown
 * to its next slice. The order's plan goes through twapFigures, which settles the side, the coins
 * and the derived values; the card then only picks titles and formats. The two wrappers at the end
 * supply the card's props.
 */
import { ExchangeOrderStatus, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { exactFigure } from '../../card/exactFigure';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { planClosedAt } from '../../card/planClosedAt';
import { RetryViewHOC } from '../../card/RetryViewHOC';
import { BotCardFrame, CardActions } from '../../cardFrame/BotCardFrame';
import { CardDetails, CardEndRow, CardFigure, CardRow } from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { NextSlice } from './NextSlice';
import { twapFigures } from './twapFigures';

const { toNormalPrice } = NumberCommonUtils;

/**
 * The keys name the role of a figure, not its coin, so one layout serves both sides: spent is
 * quote coins for a purchase and base coins for a sale.
 */
const buyTitles = {
  spent: 'twap_buy_progress_completed_1',
  average: 'twap_avg_buy_price',
  got: 'twap_buy_next_invest_1',
  slice: 'twap_buy_next_invest_amount',
  count: 'twap_buy_current_traded_count',
  next: 'twap_buy_next_time',
};
/**
 * Typed after the purchase titles, so that a key added there must be added here, too.
 */
const sellTitles: typeof buyTitles = {
  spent: 'twap_sell_progress_completed_1',
  average: 'twap_avg_sell_price',
  got: 'twap_sell_next_invest_1',
  slice: 'twap_sell_next_invest_amount',
  count: 'twap_sell_current_traded_count',
  next: 'twap_sell_next_time',
};

const TwapCard = (card: WrappedCardProps) => {
  const $st = useStr();
  const order = card.exchangeOrder;
  const plan = order.exchangeTWAPOrder;
  // An order without a TWAP plan draws nothing. The check follows the hook, because React needs
  // the same hooks on every render.
  if (!plan) return null;
  const { state, isRunning, quote } = order;
  const { isBuying, spentCoin, gotCoin, averagePrice, completed, slice } = twapFigures(order, plan);
  const titles = isBuying ? buyTitles : sellTitles;
  // This is the amount spent so far, not the planned total.
  const spent = toNormalPrice(exactFigure(plan.investment));
  // Until the first slice is traded there is no average price, and the summary gets 0. A bot that
  // no longer runs has no next slice, so its slice amount shows the placeholder and the countdown
  // row is left out.
  return (
    <BotCardFrame
      card={card}
      header={{ closeTimestamp: planClosedAt(order) }}
      cover={state === ExchangeOrderStatus.canceling ? 'trade_canceling_loading_title' : undefined}
    >
      <CardSummary
        left={{
          title: $st(titles.spent),
          unit: spentCoin,
          value: `${spent} (${$st('twap_complete_percent', { percent: completed })})`,
        }}
        right={{ title: $st(titles.average), unit: quote }}
        price={averagePrice?.toNumber() ?? 0}
      />
      <CardDetails>
        <CardRow>
          <CardFigure
            title={$st(titles.got)}
            value={toNormalPrice(exactFigure(plan.traded))}
            unit={gotCoin}
          />
          <CardFigure
            title={$st(titles.slice)}
            value={isRunning ? toNormalPrice(slice) : UNKNOWN_FIGURE}
            unit={spentCoin}
          />
          <CardFigure
            title={$st(titles.count)}
            value={`${plan.traded_count}/${plan.totalTimes}`}
            isAtEnd
          />
        </CardRow>
        {isRunning && (
          <CardRow>
            <NextSlice title={$st(titles.next)} order={order} interval={plan.interval} />
          </CardRow>
        )}
        <CardEndRow />
      </CardDetails>
      <CardActions onDetailClick={card.onOrderDetail} />
    </BotCardFrame>
  );
};

/** The card of a TWAP bot, which buys or sells a large amount in slices. */
export const DcaOrderCardViewV2 = RetryViewHOC(orderProfitWrapped(TwapCard));
