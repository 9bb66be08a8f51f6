/*
 * Lays out the card of a stop-limit bot from `order.exchangeSLProOrder`: a summary with the
 * trigger and the order price, rows with quantity, filled part and trigger state, then the
 * actions. `SLProCard` gets its props from `orderProfitWrapped`, which makes the exported card out
 * of it. The rows and the warning about a stuck order share one `Coverable`, while the summary and
 * the actions are outside it.
 */
import {
  ExchangeOrderSide,
  formatPercent,
  fractionOf,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { Coverable } from '../../../kit/widgets/Coverable';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { BotCardFrame, CardActions } from '../../cardFrame/BotCardFrame';
import {
  CardDetails,
  CardEndReason,
  CardFigure,
  CardGap,
  CardPrice,
  CardRow,
} from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { SLProAbnormalStatusView } from './SLProAbnormalStatusView';

const { toNormalPrice } = NumberCommonUtils;

const SLProCard = (card: WrappedCardProps) => {
  const $st = useStr();
  const { exchangeOrder: order } = card;
  const bot = order.exchangeSLProOrder;
  // An order without this kind of bot gives an empty card. The check comes after `useStr`, because
  // hooks must run on every render.
  if (!bot) return null;
  const { quote, baseDisplay, innerStatus } = order;
  // A `triggerTime` of exactly 0 means that the trigger price hasn't been reached; the card shows
  // the triggered text for other values.
  const { side, condition, price, amount, filled_amount, triggerTime } = bot;
  // The filled share of the ordered amount, put in brackets after the filled quantity: 0.1 of 0.4
  // is a quarter.
  const filledPercent = formatPercent(fractionOf(filled_amount, amount));
  return (
    <BotCardFrame card={card} header={{ side, quote: quote.toUpperCase() }}>
      <CardSummary
        left={{
          title: $st('trailing_stop_limit_order_trigger_price'),
          unit: quote,
          value: toNormalPrice(condition),
        }}
        right={{
          title: $st(
            side === ExchangeOrderSide.buy ? 'order_trigger_buy_price' : 'order_trigger_sell_price',
          ),
          unit: quote,
        }}
        price={price}
      />
      <Coverable>
        <CardDetails>
          <CardRow>
            <CardFigure
              title={$st('grid_detail_quantity')}
              value={toNormalPrice(amount)}
              unit={baseDisplay}
            />
            <CardPrice title={$st('grid_current_price_pro')} />
            <CardFigure
              title={$st('order_state_filled')}
              value={`${toNormalPrice(filled_amount)}(${filledPercent})`}
              unit={baseDisplay}
              isAtEnd
            />
          </CardRow>
          <CardRow>
            <CardFigure
              title={$st('sl_pro_order_status')}
              value={$st(triggerTime === 0 ? 'sl_pro_order_not_trigger' : 'sl_pro_order_trigger')}
            />
            <CardEndReason />
            <CardGap />
          </CardRow>
        </CardDetails>
        <SLProAbnormalStatusView innerStatus={innerStatus} />
      </Coverable>
      <CardActions />
    </BotCardFrame>
  );
};

/** The card of a stop-limit bot that `SLTrading` has created. */
export const SLProOrderCard = orderProfitWrapped(SLProCard);
