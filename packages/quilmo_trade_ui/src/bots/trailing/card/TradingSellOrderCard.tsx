/*
 * Renders the card of a trailing-sell order, where the investment and the profit are in the quote
 * coin and the quantity for sale is in the base coin. The frame receives two summaries that differ
 * only in how the investment is written. A single answer to whether the trailing has started
 * drives both the profit shown in the summary and the sale price in the second row.
 */
import { decimalText, ExchangeOrderType, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { exactFigure } from '../../card/exactFigure';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { CardActions } from '../../cardFrame/BotCardFrame';
import { CardDetails, CardEndRow, CardFigure, CardPrice, CardRow } from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { SmartTradeFrame } from '../../cardFrame/SmartTradeFrame';
import {
  HighestPrice,
  hasTrailingStarted,
  SalePrice,
  TrailingPercent,
} from '../../cardFrame/saleFigures';
import { trailingProfit } from './trailingProfit';

const { getFormatValueString, toNormalPrice } = NumberCommonUtils;

const TrailingSellCard = (card: WrappedCardProps) => {
  const $st = useStr();
  const order = card.exchangeOrder;
  const trade = order.exchangeSmartTradeOrder;
  // An order without smart-trade data shows nothing. The hook has to run before this return.
  if (!trade) return null;
  const { isRunning, baseDisplay } = order;
  const { trigger, amount } = trade;
  const quote = order.quote.toUpperCase();
  // The summary and SalePrice must share this value, or the card could show a due sale beside a
  // profit that is still fixed at zero.
  const hasStarted = hasTrailingStarted(trade);
  // Stays a number here, because each of the two summaries formats it in its own way.
  const invested = exactFigure(trade.totalInvest);
  // For a bot that is trailing or has ended, trailingProfit returns an empty object, so the spread
  // adds nothing. Only a running bot that still waits for its trigger gets the fixed zero.
  const summary = (investment: string) => (
    <CardSummary
      left={{ title: $st('grid_invest_pro'), unit: quote, value: investment }}
      right={{
        title: $st(isRunning ? 'grid_alert_unrealized_profit' : 'grid_detail_realized_profit'),
        unit: quote,
      }}
      convertQuote={trade.convertCoin}
      {...trailingProfit({ isRunning, hasStarted })}
    />
  );
  return (
    <SmartTradeFrame
      card={card}
      header={{ orderType: ExchangeOrderType.trailingSell }}
      summary={summary(getFormatValueString(invested, 4))}
      resultSummary={summary(toNormalPrice(invested))}
      profitCoin={quote}
    >
      <CardDetails>
        <CardRow>
          <CardFigure
            title={$st('trade_trigger_price')}
            value={decimalText(trigger)}
            unit={quote}
          />
          <CardFigure
            title={$st('trailing_stop_limit_order_sell_quantity')}
            value={toNormalPrice(amount)}
            unit={baseDisplay}
          />
          <TrailingPercent fraction={trade.trailingPercentage} />
        </CardRow>
        <CardRow>
          <CardPrice title={$st('grid_current_price_pro')} />
          <HighestPrice trade={trade} />
          <SalePrice trade={trade} isDue={hasStarted} />
        </CardRow>
        <CardEndRow />
      </CardDetails>
      <CardActions />
    </SmartTradeFrame>
  );
};

/**
 * The card of a bot that waits for a high price, and sells when the price falls from its highest.
 */
export const TradingSellOrderCard = orderProfitWrapped(TrailingSellCard);
