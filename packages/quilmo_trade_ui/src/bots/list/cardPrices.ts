/*
 * Picks the tickers that a bot's card needs out of the map of all tickers, by the type of the bot.
 * A price that hasn't arrived is simply missing from the result.
 */
import { type ExchangeOrder, ExchangeOrderType, type Ticker } from '@kestrelvane/trade_lib';
import type { OrderCardProps } from '../card/OrderCardProps';
import { arbitrageOf } from '../types/arbitrageOf';
import { botOrderTickerKey, type CardTickerMap } from './cardTickers';

const isTicker = (ticker: Ticker | undefined): ticker is Ticker => ticker !== undefined;

export const cardPrices = (
  order: ExchangeOrder,
  tickers: CardTickerMap,
  pageMarket: string,
): Pick<OrderCardProps, 'ticker' | 'swapTicker' | 'basesTicker'> => {
  const { orderType, exchange, base, quote, exchangeSROrder } = order;
  // `SL_Pro` looks up its price on the market of the page, the other types on the exchange of the
  // order. For `SR`, coins without a ticker are dropped, so positions in `basesTicker` needn't
  // match those in `coins`.
  switch (orderType) {
    case ExchangeOrderType.stopLimit:
      return {};
    case ExchangeOrderType.SL_Pro:
      return { ticker: tickers.get(botOrderTickerKey(pageMarket, base, quote)) };
    case ExchangeOrderType.SR:
      return {
        basesTicker: (exchangeSROrder?.coins ?? [])
          .map((coin) => tickers.get(botOrderTickerKey(exchange, coin.base, quote)))
          .filter(isTicker),
      };
    default: {
      const swap = arbitrageOf(order);
      return {
        ticker: tickers.get(botOrderTickerKey(exchange, base, quote)),
        swapTicker:
          swap && tickers.get(botOrderTickerKey(swap.swapExchange, swap.swapBase, swap.swapQuote)),
      };
    }
  }
};
