import type { Services } from '../core/services';
import { filledText, list, optional, record, text } from '../core/shapes';
import { FUNDING_RATE } from '../futures/funding';
import { orderBookOf, tradesOf } from './bookAndTrades';
import type { Selection } from './quotationConnections';
import { type QuotationProtocol, serveQuotations } from './serveQuotations';

const readSelections = list(
  record({
    exchange: filledText,
    base: optional(text),
    quote: optional(text),
    interval: optional(text),
  }),
);

/**
 * Makes equal subscriptions look the same. To select all pairs of an exchange, clients may repeat
 * its id as `base` and `quote`, or leave both out.
 */
const normalized = ({ exchange, base, quote, interval }: Selection): Selection => {
  const isWhole = base === exchange && quote === exchange;
  return { exchange, ...(!isWhole && { base, quote }), interval: interval || undefined };
};

const isAbout = (selection: Selection, { exchange, base, quote }: Selection): boolean =>
  selection.exchange === exchange &&
  (selection.base === undefined || (selection.base === base && selection.quote === quote));

/** The stream with one-letter field names, from which the app gets its live prices. */
const protocol: QuotationProtocol = {
  path: '/stream/v2',
  /**
   * Returns what the client is subscribed to after this request. Only the list `[{ exchange }]` is
   * added to the earlier subscriptions. Every other list replaces them, also one that names a whole
   * exchange in the other way: clients send it when they have closed all other pairs.
   */
  select(selected, data) {
    const selections = readSelections(data, 'data');
    const [first] = selections;
    const isAddition = selections.length === 1 && first?.base === undefined;
    const wanted = isAddition ? [...selected, ...selections] : selections;
    // Remove duplicates: the client may have selected all pairs of an exchange in both ways.
    return [
      ...new Map(wanted.map(normalized).map((each) => [JSON.stringify(each), each])).values(),
    ];
  },
  channels: {
    'tickers.price': ({ tickers }) => [
      tickers.map((ticker) => ({
        e: ticker.exchange,
        n: ticker.fullName,
        b: ticker.base,
        q: ticker.quote,
        p: ticker.price,
        u: ticker.fiat,
        c: ticker.change,
        h: ticker.high,
        l: ticker.low,
        v: ticker.baseVolume,
        w: ticker.quoteVolume,
      })),
    ],
    'order.book': ({ tickers }) =>
      tickers.map((ticker) => {
        const { bids, asks } = orderBookOf(ticker);
        return [{ e: ticker.exchange, b: ticker.base, q: ticker.quote, d: bids, a: asks }];
      }),
    // Send each trade only once: clients add each push to their list of trades.
    'trades.history': ({ tickers, seconds }) =>
      tickers.map((ticker) =>
        tradesOf(ticker, seconds).map(({ side, price, amount, time }) => ({
          e: ticker.exchange,
          b: ticker.base,
          q: ticker.quote,
          d: side,
          t: time,
          p: price,
          a: amount,
        })),
      ),
    'future.markprice': ({ tickers }) => [
      tickers.map(({ exchange, base, quote, price }) => ({
        e: exchange,
        b: base,
        q: quote,
        p: price,
        i: price,
        r: FUNDING_RATE,
      })),
    ],
    /** The current candle. Clients read only its pair and interval. */
    kline: ({ tickers, selections }) =>
      tickers.flatMap(({ exchange, base, quote, price }) =>
        selections
          .filter((selection) => isAbout(selection, { exchange, base, quote }))
          .map(({ interval }) => [{ e: exchange, b: base, q: quote, i: interval, c: price }]),
      ),
    // Clients may subscribe to `balance.tickers.price`, but the service sends nothing for it.
    'balance.tickers.price': () => [],
  },
};

export const quotationStreamV2 = (services: Services): void => serveQuotations(services, protocol);
