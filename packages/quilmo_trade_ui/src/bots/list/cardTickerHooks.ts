import {
  type ExchangeOrder,
  isRecordWith,
  isText,
  liveTicker,
  type MarketTickerRow,
  type Pair,
  type PairOfMarket,
  requestWithRetry,
  type Ticker,
  type TradeAPIImpl,
  toSymbol,
} from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useState } from 'react';
import { filter, interval, map, tap, throttleTime } from 'rxjs';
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
const UPDATE_INTERVAL_MS = 1000;
/** When the page opens, new prices usually arrive sooner, so that no card flickers. */
const OLD_PRICES_CHECK_MS = 2000;

/**
 * All pairs that the list has needed so far. Pairs are never removed, because an order that has
 * left the list may come back.
 */
const useAllPairsSoFar = (wanted: readonly PairOfMarket[]): readonly PairOfMarket[] => {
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

/** Live tickers, updated at most once a second. Old ones are removed, so that cards don't use them. */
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
    // Each batch repeats the last tickers of pairs without a new price. Without this check, all
    // cards would render again whenever any pair of the app gets a new price.
    const received = new WeakSet<Ticker>();
    const isNew = (ticker: Ticker) =>
      wanted.has(keyOfTicker(ticker)) && !received.has(ticker) && liveTicker(ticker);
    const subscription = subscribeTickerBatch?.(pairs)
      .pipe(
        map((batch) => batch.filter(isNew)),
        filter((batch) => batch.length > 0),
        // Each batch contains the tickers of only some exchanges, so every batch is stored, even
        // those that `throttleTime` drops.
        tap((batch) => {
          for (const ticker of batch) {
            received.add(ticker);
            latest.set(keyOfTicker(ticker), ticker);
          }
        }),
        throttleTime(UPDATE_INTERVAL_MS, undefined, { leading: true, trailing: true }),
      )
      .subscribe({ next: () => setTickers(new Map(latest)), error: logListFailure });
    const checks = interval(OLD_PRICES_CHECK_MS).subscribe(() => {
      const { size } = latest;
      for (const [key, ticker] of latest) if (!liveTicker(ticker)) latest.delete(key);
      if (latest.size < size) setTickers(new Map(latest));
    });
    return () => {
      subscription?.unsubscribe();
      checks.unsubscribe();
    };
  }, [pairs, subscribeTickerBatch, isFocused, latest]);

  return [tickers];
};

/**
 * How often the prices of finished bots are requested again after a failure. All retries together
 * take about a minute.
 */
const MAX_RETRIES = 10;

const namesPair = isRecordWith<MarketTickerRow>({ base: isText, quote: isText });

/**
 * Throws for a response without any price: the connection may have been lost, so the request is
 * retried.
 */
const requirePrices = (rows: MarketTickerRow[]): MarketTickerRow[] => {
  const usableRows = rows.filter(namesPair);
  if (usableRows.length === 0) throw new Error('no prices');
  return usableRows;
};

/** The tickers for the cards of finished bots, requested until they arrive. */
export const useBotOrdersTickerRest = (
  tradeApi: TradeAPIImpl,
  _market: string,
  [section]: readonly OrderSection<ExchangeOrder>[],
  isFocused: boolean,
): [CardTickerMap] => {
  const orders = section?.data;
  const pairs = useAllPairsSoFar(useMemo(() => (orders ?? []).flatMap(pairsOfFinished), [orders]));
  const [tickers, setTickers] = useState(noTickers);

  useEffect(() => {
    if (pairs.length === 0 || !isFocused) return;
    const subscription = requestWithRetry(
      () => tradeApi.queryTickerWithSymbolList(pairs).pipe(map(requirePrices)),
      { name: 'prices of finished bots', maxRetryCount: MAX_RETRIES },
    ).subscribe({
      next: (rows) =>
        setTickers(new Map(rows.map(tickerOfRow).map((ticker) => [keyOfTicker(ticker), ticker]))),
      error: () => {},
    });
    return () => subscription.unsubscribe();
  }, [tradeApi, pairs, isFocused]);

  return [tickers];
};

/** The live tickers for the cards of running bots and manual orders. */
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
  return useLiveTickers(useAllPairsSoFar(wanted), subscribeTickerBatch, isFocused);
};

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
  return useLiveTickers(useAllPairsSoFar(wanted), subscribeTickerBatch, isFocused);
};
