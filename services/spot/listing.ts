import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { MIN_ORDER, WITHOUT_LIMITS } from '../exchangeRules';
import { nextFunding } from '../futures/funding';
import { amountDecimals, coinOf, type Market, type Prices, priceDecimals } from '../markets/prices';

/** The maximum value of an order, in dollars. */
const MAX_ORDER = 5_000_000;

const isSwap = ({ base }: Pick<Market, 'base'>): boolean => base.endsWith('.SWAP');

/** Returns 0.01 for two decimals. */
const smallestStep = (decimals: number): number => Number(`1e-${decimals}`);

/**
 * Returns the decimals and limits that an exchange lists for a pair. They depend on the coins' seed
 * prices, not on the current ones, because clients cache them for a long time. Limits must be
 * numbers: clients ignore texts.
 */
export function marketRules(prices: Prices, market: Pick<Market, 'base' | 'quote'>) {
  const basePrice = coinOf(prices, market.base)?.anchor ?? 1;
  const quotePrice = coinOf(prices, market.quote)?.anchor ?? 1;
  const price = basePrice / quotePrice;
  const precision = {
    price: priceDecimals(price),
    amount: amountDecimals(basePrice),
    cost: Math.min(8, priceDecimals(price) + 2),
  };
  const amounts = { min: smallestStep(precision.amount), max: MAX_ORDER / basePrice };
  const costs = { min: MIN_ORDER / quotePrice, max: MAX_ORDER / quotePrice };
  return {
    precision,
    limits: {
      amount: amounts,
      price: { min: smallestStep(precision.price), max: price * 100 },
      cost: costs,
      // The limits for market buy orders. These name the sum to spend, but for contracts they name
      // an amount.
      spending: isSwap(market) ? amounts : costs,
      dumping: amounts,
    },
  };
}

const hasMoreDecimals = (value: number, decimals: number): boolean =>
  Number(value.toFixed(decimals)) !== value;

/**
 * Finds a field with more decimals than the pair allows. Exchanges refuse such an order and don't
 * round it.
 */
export function findTooPreciseField(
  { precision }: ReturnType<typeof marketRules>,
  order: { readonly price?: number | undefined; readonly amount?: number | undefined },
): 'price' | 'quantity' | undefined {
  if (order.price !== undefined && hasMoreDecimals(order.price, precision.price)) return 'price';
  if (order.amount !== undefined && hasMoreDecimals(order.amount, precision.amount))
    return 'quantity';
  return undefined;
}

export function spotListing({ router, state }: Services): void {
  const open = { access: 'open' } as const;

  const answerMarkets = (exchange: string, isWanted: (market: Market) => boolean) => {
    const markets = state.prices.markets.filter(
      (market) => market.exchange === exchange && isWanted(market),
    );
    if (markets.length === 0) refuse(refusalCode.malformed, `${exchange} lists no such pairs`);
    return answer(
      markets.map((market) => ({
        symbol: `${market.base}/${market.quote}`,
        base: market.base,
        quote: market.quote,
        active: true,
        ...marketRules(state.prices, market),
        ...(exchange === WITHOUT_LIMITS && { limits: null }),
        marketOrderEnable: true,
        info: { filters: [] },
      })),
    );
  };

  router.post('tradeRPCHost', '/trades/fetch_markets', open, ({ body }) =>
    answerMarkets(body(record({ exchange: filledText })).exchange, () => true),
  );
  // Serves the spot pairs of an exchange. For the swap exchange, which lists only contracts, serves
  // these: clients request them by this path, too.
  router.get('publicApiHost', '/:exchange/spot/public/markets/', open, (call) => {
    const exchange = call.parameter('exchange');
    return answerMarkets(
      exchange,
      (market) => isSwap(market) === (exchange === 'quilmo.binance.swap'),
    );
  });
  router.get('publicApiHost', '/:exchange/swap/public/markets/', open, (call) =>
    answerMarkets(call.parameter('exchange'), isSwap),
  );
  router.get('publicApiHost', '/swap_markets', open, () =>
    answerMarkets('quilmo.binance.swap', isSwap),
  );

  const funding = () => {
    const { rate, time } = nextFunding();
    return answer([{ last_funding_rate: rate, next_funding_time: time }]);
  };
  router.get('publicApiHost', '/:exchange/swap/public/last_funding_rate/', open, funding);
  router.get('publicApiHost', '/swap_last_funding_rate/', open, funding);

  router.get('publicApiHost', '/symbol_status/', open, ({ query }) => {
    const symbol = query.get('symbol') ?? '';
    return answer({ symbol, state: state.pairStates.get(symbol) ?? 0 });
  });
  const maintainedPairs = () =>
    [...state.pairStates].map(([symbol, each]) => ({ symbol, state: each }));
  // List only pairs under maintenance: clients treat every pair in these two responses as closed.
  router.get('publicApiHost', '/symbols_status/', open, () => answer(maintainedPairs()));
  router.get('publicApiHost', '/spot_futures_coins/', open, () =>
    answer({
      spot_coins: maintainedPairs(),
      futures_coins: ['BTC', 'ETH', 'BNB'].map((coin) => ({
        coin,
        futures_coin: 'ENABLED',
        futures_usdt: 'ENABLED',
      })),
    }),
  );
}
