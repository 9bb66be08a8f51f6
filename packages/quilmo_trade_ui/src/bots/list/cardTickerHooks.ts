import {
  type ExchangeOrder,
  isRecordWith,
  isText,
  type MarketTickerRow,
  type Pair,
  type PairOfMarket,
  requestWithRetry,
  type Ticker,
  type TradeAPIImpl,
  toSymbol,
} from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useState } from 'react';
import { filter, map, tap, throttleTime } from 'rxjs';
import {
  type BotOrderTickerKey,
  botOrderTickerKey,
  type CardTickerMap,
  type SubscribeTickerBatch,
} from './cardTickers';
import { logListFailure } from './logListFailure';
import { type ListedOrder, pairsOfFinished, pairsOfRunning, withPairs } from './tickerPairs';

export interface OrderSection<Order = ListedOrder> {
  title: string;
  data: readonly Order[];
}

const noTickers: CardTickerMap = new Map();
const PUBLISH_INTERVAL = 1000;

/** It only grows: an order that has left the list may come back. */
const useGrowingPairs = (wanted: readonly PairOfMarket[]): readonly PairOfMarket[] => {
  const [known, setKnown] = useState<readonly PairOfMarket[]>([]);
  const pairs = useMemo(() => withPairs(known, wanted), [known, wanted]);
  if (pairs !== known) setKnown(pairs);
  return pairs;
};

const tickerOfRow = ({ priceChange, volume, volume_to, ...row }: MarketTickerRow): Ticker => ({
  ...row,
  symbol: toSymbol(row.base, row.quote),
  changePercent: priceChange,
  prev24HPrice: row.latest - priceChange * row.latest,
  baseVol: volume,
  quoteVol: volume_to,
});

const keyOfTicker = ({ exchange, base, quote }: Ticker) => botOrderTickerKey(exchange, base, quote);

/** Live prices, handed on at most once a second. Pairs that have gone quiet keep their last one. */
const useLiveTickers = (
  pairs: readonly PairOfMarket[],
  subscribeTickerBatch: SubscribeTickerBatch | undefined,
  isFocused: boolean,
): [CardTickerMap] => {
  const [latest] = useState(() => new Map<BotOrderTickerKey, Ticker>());
  const [tickers, setTickers] = useState(noTickers);

  useEffect(() => {
    if (pairs.length === 0 || !isFocused) return;
    const wanted = new Set(
      pairs.map(({ market, base, quote }) => botOrderTickerKey(market, base, quote)),
    );
    const batches = subscribeTickerBatch?.(pairs)
      .pipe(
        map((batch) => batch.filter((ticker) => wanted.has(keyOfTicker(ticker)))),
        filter((batch) => batch.length > 0),
        // A batch holds the prices of some exchanges only, so none may be left out.
        tap((batch) => {
          for (const ticker of batch) latest.set(keyOfTicker(ticker), ticker);
        }),
        throttleTime(PUBLISH_INTERVAL, undefined, { leading: true, trailing: true }),
      )
      .subscribe({ next: () => setTickers(new Map(latest)), error: logListFailure });
    return () => batches?.unsubscribe();
  }, [pairs, subscribeTickerBatch, isFocused, latest]);

  return [tickers];
};

/** About a minute. */
const MAX_RETRIES = 10;

const namesPair = isRecordWith<MarketTickerRow>({ base: isText, quote: isText });

/** An answer without any price can mean that the connection was lost, or that no pair has one. */
const withPrices = (rows: MarketTickerRow[]): MarketTickerRow[] => {
  const usableRows = rows.filter(namesPair);
  if (usableRows.length === 0) throw new Error('no prices');
  return usableRows;
};

/** The prices that the cards of finished bots need, asked for until they come. */
export const useBotOrdersTickerRest = (
  tradeApi: TradeAPIImpl,
  _market: string,
  [section]: readonly OrderSection<ExchangeOrder>[],
  isFocused: boolean,
): [CardTickerMap] => {
  const orders = section?.data;
  const pairs = useGrowingPairs(useMemo(() => (orders ?? []).flatMap(pairsOfFinished), [orders]));
  const [tickers, setTickers] = useState(noTickers);

  useEffect(() => {
    if (pairs.length === 0 || !isFocused) return;
    const request = requestWithRetry(
      () => tradeApi.queryTickerWithSymbolList(pairs).pipe(map(withPrices)),
      { name: 'prices of finished bots', maxRetryCount: MAX_RETRIES },
    ).subscribe({
      next: (rows) =>
        setTickers(new Map(rows.map(tickerOfRow).map((ticker) => [keyOfTicker(ticker), ticker]))),
      error: () => {},
    });
    return () => request.unsubscribe();
  }, [tradeApi, pairs, isFocused]);

  return [tickers];
};

/** The prices that the cards of running bots and of manual orders need, as they change. */
export const useBotOrdersTickerWebsocket = (
  market: string,
  [section]: readonly OrderSection[],
  subscribeTickerBatch: SubscribeTickerBatch | undefined,
  isFocused: boolean,
): [CardTickerMap] => {
  const orders = section?.data;
  const wanted = useMemo(
    () => (orders ?? []).flatMap((order) => pairsOfRunning(order, market)),
    [orders, market],
  );
  return useLiveTickers(useGrowingPairs(wanted), subscribeTickerBatch, isFocused);
};

/** The same for a plain list of pairs of one market. */
export const useMarkTickerWebsocket = (
  market: string,
  items: readonly Pair[],
  subscribeTickerBatch: SubscribeTickerBatch | undefined,
  isFocused: boolean,
): [CardTickerMap] => {
  const wanted = useMemo(
    () => items.map(({ base, quote }) => ({ market, base, quote })),
    [items, market],
  );
  return useLiveTickers(useGrowingPairs(wanted), subscribeTickerBatch, isFocused);
};
