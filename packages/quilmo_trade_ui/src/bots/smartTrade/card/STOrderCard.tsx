/*
 * Draws the card of a smart trade order in the list of bots. The figures come from the order's
 * smart trade part, and the layout depends on whether the purchase was made at market price or
 * with a limit. Both layouts share the same price, trailing, highest and sale elements, placed in
 * different rows. The exported card is this component inside the profit wrapper, which supplies
 * its props.
 */
import {
  decimalText,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
  SmartTradeType,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { exactFigure } from '../../card/exactFigure';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { CardActions } from '../../cardFrame/BotCardFrame';
import { CardDetails, CardEndRow, CardFigure, CardPrice, CardRow } from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { filledText, pairPriceText } from '../../cardFrame/cardTexts';
import { SmartTradeFrame } from '../../cardFrame/SmartTradeFrame';
import {
  HighestPrice,
  hasTrailingStarted,
  SalePrice,
  TrailingPercent,
} from '../../cardFrame/saleFigures';
import { getOrderTypeDesc } from '../../types/orderTexts';

const { getFormatValueString, toNormalPrice } = NumberCommonUtils;

const SmartTradeCard = (card: WrappedCardProps) => {
  const $st = useStr();
  const { exchangeOrder: order, symbolInfo } = card;
  const trade = order.exchangeSmartTradeOrder;
  // An order without smart trade data draws nothing. The check comes after the hook, so the order
  // of hooks stays the same on every render.
  if (!trade) return null;
  // The state matters only at the bottom of the card, where a canceled order loses its share
  // action.
  const { state, baseDisplay, orderType } = order;
  // For a market purchase the average price is cost divided by filled amount: 300 spent on 1.5
  // coins gives 200. Until both values are there and not zero the card shows "0", which also
  // avoids a division by zero.
  const { buy, amount, buyAmountFilled, buyCost } = trade;
  const quote = order.quote.toUpperCase();
  // A buy price of 0 marks a market purchase, as there is no limit price to store. The comparison
  // is strict, so a missing price counts as a limit order.
  const isMarketBuy = buy === 0;
  const orderKind = $st(isMarketBuy ? 'future_order_market_price_str' : 'smart_trade_limit_price');

  // These four elements are built once, ahead of the branch, so that a change to one of them
  // reaches both layouts.
  const price = <CardPrice title={$st('grid_current_price_pro')} />;
  const trailing = <TrailingPercent fraction={trade.trailingPercentage} />;
  const highest = <HighestPrice trade={trade} />;
  // After a market purchase the sale price is due at once. With a limit purchase it is due only
  // when trailing has started.
  const sale = <SalePrice trade={trade} isDue={isMarketBuy || hasTrailingStarted(trade)} />;

  // The market layout has two rows: average price, bought amount and trailing, then the current,
  // highest and sale prices. The limit layout needs three, because it adds the trigger and the
  // stop loss, and shows the placed price and the filled part of the ordered amount. The right
  // side of the summary gets a title and a unit but no value from here.
  return (
    <SmartTradeFrame
      card={card}
      header={{
        baseDisplay: `${baseDisplay}/${order.quote} ${getOrderTypeDesc(orderType, $st)} (${orderKind})`,
        subType: SmartTradeType.smart_trade,
      }}
      summary={
        <CardSummary
          left={{
            title: $st('grid_invest_pro'),
            unit: quote,
            value: getFormatValueString(exactFigure(trade.totalInvest), 4),
          }}
          right={{ title: $st('grid_total_profit_pro'), unit: quote }}
          convertQuote={trade.convertCoin}
        />
      }
      profitCoin={quote}
    >
      <CardDetails>
        {isMarketBuy ? (
          <>
            <CardRow>
              <CardFigure
                title={$st('smart_trade_buy_base_avg_price')}
                value={
                  buyCost && buyAmountFilled
                    ? pairPriceText(SafeDecimal.div(buyCost, buyAmountFilled), symbolInfo)
                    : '0'
                }
                unit={quote}
              />
              <CardFigure
                title={$st('trailing_stop_limit_order_buy_quantity')}
                value={toNormalPrice(buyAmountFilled)}
                unit={baseDisplay}
              />
              {trailing}
            </CardRow>
            <CardRow>
              {price}
              {highest}
              {sale}
            </CardRow>
          </>
        ) : (
          <>
            <CardRow>
              <CardFigure
                title={$st('grid_placed_buy_price')}
                value={decimalText(buy)}
                unit={quote}
              />
              <CardFigure
                title={$st('trailing_stop_limit_order_buy_quantity')}
                value={filledText(amount, buyAmountFilled, toNormalPrice, $st)}
                unit={baseDisplay}
                isWide
              />
            </CardRow>
            <CardRow>
              {price}
              <CardFigure
                title={$st('smart_trade_sell_trigger_price')}
                value={decimalText(trade.trigger)}
                unit={quote}
              />
              {trailing}
            </CardRow>
            <CardRow>
              <CardFigure
                title={$st('grid_param_stop_loss')}
                value={decimalText(trade.lossStop)}
                unit={quote}
              />
              {highest}
              {sale}
            </CardRow>
          </>
        )}
        <CardEndRow />
      </CardDetails>
      {state !== ExchangeOrderStatus.canceled && <CardActions onShareClick={card.onOrderShare} />}
    </SmartTradeFrame>
  );
};

/** The card of a bot that buys once, and sells when the price falls back from its high. */
export const STOrderCard = orderProfitWrapped(SmartTradeCard);
