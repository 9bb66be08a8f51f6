/*
 * Gives three ticker hooks that ignore their arguments and return a one-element tuple holding the
 * same empty map.
 */
import type { ExchangeOrder, FutureExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { CardTickerMap, SubscribeTickerBatch } from './cardTickers';

export interface OrderSection {
  title: string;
  data: readonly (ExchangeOrder | FutureExchangeOrder)[];
}

/**
 * One shared map keeps its identity between renders, so effects that depend on it don't run again.
 * The tuple around it is new on each call.
 */
const noTickers: CardTickerMap = new Map();

export const useBotOrdersTickerRest = (
  _tradeApi: TradeAPIImpl,
  _market: string,
  _sections: readonly OrderSection[],
  _isFocused: boolean,
): [CardTickerMap] => [noTickers];

export const useBotOrdersTickerWebsocket = (
  _market: string,
  _sections: readonly OrderSection[],
  _subscribeTickerBatch: SubscribeTickerBatch | undefined,
  _isFocused: boolean,
): [CardTickerMap] => [noTickers];

export const useMarkTickerWebsocket = (
  _market: string,
  _items: readonly { base: string; quote: string }[],
  _subscribeTickerBatch: SubscribeTickerBatch | undefined,
  _isFocused: boolean,
): [CardTickerMap] => [noTickers];
