/*
 * Renders the card of a trailing-buy order: a summary, two rows of figures and the actions. Two
 * facts steer it: whether the bot is running, and whether its lowest recorded price has reached
 * the trigger. Together they choose the last figure of the second row and decide, through
 * trailingProfit, whether the summary gets a fixed profit of zero. The bot spends the quote coin,
 * but its expected purchase and its profit are counted in the base coin.
 */
import {
  decimalText,
  ExchangeOrderType,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { fractionAsPercent } from '../../../kit/text/numberTexts';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { exactFigure } from '../../card/exactFigure';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { CardActions } from '../../cardFrame/BotCardFrame';
import {
  CardDetails,
  CardEndRow,
  CardFigure,
  CardGap,
  CardPrice,
  CardRow,
} from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { pairPriceText } from '../../cardFrame/cardTexts';
import { SmartTradeFrame } from '../../cardFrame/SmartTradeFrame';
import { trailingProfit } from './trailingProfit';

const { getFormatValueString, toNormalPrice } = NumberCommonUtils;

const TrailingBuyCard = (card: WrappedCardProps) => {
  const $st = useStr();
  const { exchangeOrder: order, symbolInfo } = card;
  const trade = order.exchangeSmartTradeOrder;
  // Must stay below the hook, because React needs the same hooks in each render.
  if (!trade) return null;
  const { isRunning, baseDisplay } = order;
  const { buy, amount, buyCost, recordLowPrice, trailingBuyPercent = 0 } = trade;
  const quote = order.quote.toUpperCase();
  // The trigger is reached from above: with buy at 100, a low of 100 or 95 has started the
  // trailing, and 101 has not. Without a recorded low, the bot counts as not started.
  const hasStarted = recordLowPrice !== undefined && recordLowPrice <= buy;
  // The price at which the rebound from the lowest price is complete. The percentage is a
  // fraction, so a low of 90 and 0.02 give 90 × 1.02 = 91.8. A missing percentage counts as 0 and
  // gives the low itself.
  const estimate =
    recordLowPrice === undefined
      ? undefined
      : SafeDecimal.mul(recordLowPrice, SafeDecimal.add(1, trailingBuyPercent));
  // The expected purchase is the quote amount divided by the trigger price: 500 at a price of 100
  // gives 5. A trigger of 0 shows '0' instead of dividing by zero. The last place of the second
  // row is a gap while the bot waits, the estimate while it trails, and the money spent once it
  // has ended, whether or not the trigger was reached.
  return (
    <SmartTradeFrame
      card={card}
      header={{ orderType: ExchangeOrderType.trailingBuy }}
      summary={
        <CardSummary
          left={{
            title: $st('trade_trading_buy_expect_buyIn'),
            unit: baseDisplay,
            value: buy ? getFormatValueString(SafeDecimal.div(amount, buy), 4) : '0',
          }}
          right={{ title: $st('trade_trading_buy_extra_buyIn'), unit: baseDisplay }}
          convertQuote={trade.convertCoin}
          {...trailingProfit({ isRunning, hasStarted })}
        />
      }
      profitCoin={baseDisplay}
    >
      <CardDetails>
        <CardRow>
          <CardFigure title={$st('trade_trigger_price')} value={decimalText(buy)} unit={quote} />
          <CardFigure
            title={$st('trade_cost_quantity')}
            value={toNormalPrice(amount)}
            unit={quote}
          />
          <CardFigure
            title={$st('trade_max_rebound')}
            value={`+${fractionAsPercent(trailingBuyPercent)}`}
            isAtEnd
          />
        </CardRow>
        <CardRow>
          <CardPrice title={$st('grid_current_price_pro')} />
          <CardFigure
            title={$st('trailing_stop_lowest_touch_price')}
            value={pairPriceText(recordLowPrice, symbolInfo)}
            unit={quote}
          />
          {isRunning && !hasStarted && <CardGap />}
          {isRunning && hasStarted && (
            <CardFigure
              title={$st('smart_trade_average_pre_buying_price')}
              value={pairPriceText(estimate, symbolInfo)}
              unit={quote}
              isAtEnd
            />
          )}
          {!isRunning && (
            <CardFigure
              title={$st('trade_total_vol')}
              value={buyCost === undefined ? UNKNOWN_FIGURE : toNormalPrice(exactFigure(buyCost))}
              unit={quote}
              isAtEnd
            />
          )}
        </CardRow>
        <CardEndRow />
      </CardDetails>
      <CardActions />
    </SmartTradeFrame>
  );
};

/** The card of a bot that waits for a low price, and buys when the price rises from its lowest. */
export const TradingBuyOrderCard = orderProfitWrapped(TrailingBuyCard);
