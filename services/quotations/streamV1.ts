import type { Services } from '../core/services';
import { filledText, list, record } from '../core/shapes';
import { readPair } from '../markets/readPair';
import { tickerRow } from '../markets/tickerRow';
import { orderBookOf, tradesOf } from './bookAndTrades';
import { type QuotationProtocol, serveQuotations } from './serveQuotations';

const readExchange = record({ exchange: filledText });
const readPairs = list(readPair);

/**
 * The older quotation stream, with long field names. Every subscription replaces the previous one.
 */
const protocol: QuotationProtocol = {
  path: '/stream',
  select: (_selected, data) =>
    Array.isArray(data) ? readPairs(data, 'data') : [readExchange(data, 'data')],
  channels: {
    'tickers.price': ({ tickers }) => [tickers.map(tickerRow)],
    'order.book': ({ tickers }) =>
      tickers.map((ticker) => [{ base: ticker.base, quote: ticker.quote, ...orderBookOf(ticker) }]),
    // Send the trades of the last 20 seconds each time: clients replace their list with each push.
    'trades.history': ({ tickers }) =>
      tickers.map((ticker) =>
        tradesOf(ticker, 20).map(({ id, side, price, amount, time }) => ({
          base: ticker.base,
          quote: ticker.quote,
          buyer_maker: side === 'buy',
          timestamp: time,
          price,
          quantity: amount,
          origin_id: id,
        })),
      ),
  },
};

export const quotationStreamV1 = (services: Services): void => serveQuotations(services, protocol);
