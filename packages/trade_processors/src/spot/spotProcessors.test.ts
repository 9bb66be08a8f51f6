/*
 * Runs four kinds of spot orders from the form's inputs to the finished request: a smart trade, a
 * smart trade at once, a trailing order and an order at once. Each `requestOf` renders the
 * processor's hook, then hands its result to `getCreateOrderRequest`, so the state derived in the
 * form and the final checks are tested together. The pair is shared, and its separate limits for
 * market purchases and sales explain many of the expected bounds. The last cases cover the advice
 * on amounts that is read from the order book.
 */
import { ExchangeOrderSide, type ExchangeSymbol, type OrderBook } from '@kestrelvane/trade_lib';
import { renderHook } from '@testing-library/react';
import { NEVER, type Observable, of, throwError } from 'rxjs';
import { describe, expect, it, vi } from 'vitest';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { MarketTradingProcessor, marketTradingParams } from './MarketTradingProcessor';
import { SmartTradeMarketProcessor } from './SmartTradeMarketProcessor';
import { SmartTradeProcessor } from './SmartTradeProcessor';
import { TrailingBuySellProcessor } from './TrailingBuySellProcessor';

const { buy, sell } = ExchangeOrderSide;

/**
 * A pair whose market orders have limits of their own. Its minimums have more decimals than its
 * amounts, so they must be rounded up.
 */
const symbol: ExchangeSymbol = {
  ...btcUsdt,
  limit: {
    ...btcUsdt.limit,
    spending: { min: 10.001, max: 5000 },
    dumping: { min: 0.001001, max: 10 },
  },
};

/**
 * A rejected order throws its message, which is returned here so that a table can expect either a
 * request or a message. An unexpected exception is returned too and then fails the comparison.
 */
const outcome = (request: () => unknown) => {
  try {
    return request();
  } catch (validationError) {
    return validationError;
  }
};

describe('a smart trade', () => {
  // A valid form from which each row changes only what it tests. It costs 2 × 100 = 200 of a
  // balance of 500, and the latest price of 99 lies above the stop loss of 90.
  const form = {
    price: '100',
    trigger: '110',
    amount: '2',
    trails: true,
    percent: '9',
    stopLoss: '90',
    balance: 500,
    latest: 99,
    symbol,
  };

  const requestOf = (changes: Partial<typeof form>) => {
    const now = { ...form, ...changes };
    // `useUserParams` is a hook and can only run inside a render. The sliders stay at 0, so the
    // figures come from the texts.
    const { result } = renderHook(() =>
      SmartTradeProcessor.useUserParams(
        now.price,
        now.trigger,
        now.amount,
        0,
        now.trails,
        'text',
        now.percent,
        0,
        'text',
        now.stopLoss,
        now.balance,
        now.symbol,
        'smart_trade',
      ),
    );
    // `now` is passed as well because the request also needs values that the hook doesn't take,
    // such as the latest price.
    return outcome(() => SmartTradeProcessor.getCreateOrderRequest(result.current, now, $st));
  };

  // Percentages are typed as 9 but sent as the fraction 0.09.
  const request = {
    type: 'smart_trade',
    smart_type: 'smart_trade',
    base: 'BTC',
    quote: 'USDT',
    buy: '100',
    trigger: '110',
    amount: '2',
    trailing_percentage: '0.09',
    loss_stop: '90',
    trailing_buy_percent: '0',
  };

  // The balance allows 500 ÷ 100 = 5 coins. The row that can't be sold at once raises it to 5000,
  // so that the 10 coins of `dumping` become the tighter bound. Prices that must differ are tested
  // when equal: a trigger or stop loss of 100 against the price of 100, and a latest price of 90
  // against the stop loss. The trailing distance of 9 % in the form is exactly the largest one
  // allowed.
  it.each<[string, Partial<typeof form>, unknown]>([
    ['trails the price', {}, request],
    ['sells at a price', { trails: false }, { ...request, trailing_percentage: '0' }],
    ['stops no loss', { stopLoss: '0' }, { ...request, loss_stop: '0' }],
    ['lacks an input', { stopLoss: '' }, 'trade_params_not_fill_enough'],
    // The minimum amount is the larger of 0.001 and 5 ÷ 90, plus 5 %.
    ['is too small', { amount: '0.05833' }, 'trade_error_low_amount {"amount":"0.05834 BTC"}'],
    ['is just large enough', { amount: '0.05834' }, { ...request, amount: '0.05834' }],
    ['costs the whole balance', { amount: '5' }, { ...request, amount: '5' }],
    [
      'costs more than the balance',
      { amount: '5.00001' },
      'trade_error_high_amount {"amount":"5 BTC"}',
    ],
    [
      'could not be sold at once',
      { amount: '10.1', balance: 5000 },
      'trade_error_symbol_max_amount {"max":"10 BTC"}',
    ],
    [
      'has a price above the only limit',
      { symbol: { ...symbol, limit: { price: { max: 90 } } } },
      'price_is_not_in_range_on_limit {"min":"null","max":"90"}',
    ],
    [
      'has a stop loss below the only limit',
      { symbol: { ...symbol, limit: { price: { min: 95 } } } },
      'stop_loss_is_not_in_range_on_limit {"min":"95","max":"null"}',
    ],
    ['takes no profit', { trigger: '100' }, 'take_profit_price_need_bigger_than_buy_price'],
    ['stops above its price', { stopLoss: '100' }, 'stop_loss_price_need_lower_than_buy_price'],
    ['has to stop at once', { latest: 90 }, 'grid_bullish_stop_loss_error_current_price'],
    ['trails too far', { percent: '10' }, 'trailing_percent_need_be_lower {"max":"9%"}'],
  ])('that %s', (_, changes, result) => {
    // `toEqual` compares the requests by content and also works for the rows that expect a
    // message.
    expect(requestOf(changes)).toEqual(result);
  });
});

describe('a smart trade at once', () => {
  // The investment is a cost in USDT here. `latest` goes in twice, as text for the hook and as a
  // number for the request, and both must agree.
  const requestOf = (invest: string, percent: string, balance = 2000, latest = 100) => {
    const { result } = renderHook(() =>
      SmartTradeMarketProcessor.useUserParams(
        invest,
        0,
        'text',
        percent,
        balance,
        symbol,
        String(latest),
        'smart_trade',
      ),
    );
    return outcome(() =>
      SmartTradeMarketProcessor.getCreateOrderRequest(result.current, { latest }, $st),
    );
  };

  // The minimum is 10.001 × 1.05 = 10.50105, rounded up to 10.51. An investment of 2000.01 breaks
  // both the balance and the bound of 833.33, and the expected message shows that the balance is
  // checked first. A distance of 100 % is itself outside the range.
  it.each([
    ['', '1', 'trade_params_not_fill_enough'],
    // The minimum is 10.001 plus a reserve of 5 %.
    ['10.5', '1', 'trade_error_low_amount {"amount":"10.51 USDT"}'],
    ['2000.01', '1', 'trade_error_balance_not_enough'],
    // A sale can contain 10 coins at most, which are worth 1000 USDT. So the maximum investment is
    // 1000 ÷ 1.2, which leaves a reserve.
    ['833.34', '1', 'smart_trade_market_error_symbol_max_dumping {"max":"833.33 USDT"}'],
    ['100', '100', 'trade_trailing_percent_range_error {"min":"0%","max":"100%"}'],
  ])('of %j, trailing by %s percent, fails with %s', (invest, percent, message) => {
    expect(requestOf(invest, percent)).toBe(message);
  });

  it('sends its cost as the amount', () => {
    // 10.51 is exactly the minimum, so this also proves that the bound is allowed. Price and
    // trigger are sent as 0.
    expect(requestOf('10.51', '0.5')).toEqual({
      type: 'smart_trade',
      smart_type: 'smart_trade',
      base: 'BTC',
      quote: 'USDT',
      buy: '0',
      trigger: '0',
      amount: '10.51',
      trailing_percentage: '0.005',
      loss_stop: '0',
    });
    // The bot has to sell at least 0.001001 coins later, which are worth more than the smallest
    // purchase.
    expect(requestOf('21.02', '1', 2000, 20_000)).toBe(
      'trade_error_low_amount {"amount":"21.03 USDT"}',
    );
    // At a price of 1000, the bound from the later sale is 10 × 1000 ÷ 1.2 = 8333.33. That leaves
    // the 5000 of `spending` as the limit that is hit.
    expect(requestOf('5000.01', '1', 9000, 1000)).toBe(
      'trade_error_high_cost {"cost":"5000 USDT"}',
    );
  });
});

describe('a trailing order', () => {
  // `invest` is in USDT for a purchase and in BTC for a sale, against balances of 6000 USDT and
  // 1.5 BTC.
  const requestOf = (side: ExchangeOrderSide, invest: string, percent = '1.2345') => {
    const { result } = renderHook(() =>
      TrailingBuySellProcessor.useUserParams(
        side,
        '20000',
        percent,
        0,
        invest,
        'text',
        1.5,
        6000,
        symbol,
        'smart_trade',
      ),
    );
    return outcome(() => TrailingBuySellProcessor.getCreateOrderRequest(result.current, $st));
  };
  const commonFields = { base: 'BTC', quote: 'USDT', type: 'smart_trade', loss_stop: '0' };

  // Minimums are rounded up to the decimals that can be entered: 10.001 to 10.01 USDT, and
  // 0.001001 to 0.00101 BTC. An investment of 6000.01 is above the largest purchase as well, but
  // the balance is reported first.
  it.each([
    [buy, '', '1', 'trade_params_not_fill_enough'],
    [buy, '10', '1', 'trade_error_low_cost {"cost":"10.01 USDT"}'],
    [buy, '5000.01', '1', 'trade_error_high_cost {"cost":"5000 USDT"}'],
    [buy, '6000.01', '1', 'not_enough_balance'],
    [sell, '0.001', '1', 'trade_error_low_amount {"amount":"0.00101 BTC"}'],
    [sell, '2', '1', 'not_enough_balance'],
    [sell, '1', '100', 'trade_trailing_percent_range_error {"min":"0%","max":"100%"}'],
  ])('to %s %j, trailing by %s percent, fails with %s', (side, invest, percent, message) => {
    expect(requestOf(side, invest, percent)).toBe(message);
  });

  it('sends the fields of its side', () => {
    // A purchase puts its price into `buy` and its distance into `trailing_buy_percent`, and the
    // fields of the sale are 0. The distance of 1.2345 % is cut to the fraction 0.012.
    expect(requestOf(buy, '100')).toEqual({
      ...commonFields,
      smart_type: 'smart_trade_buy_only',
      amount: '100',
      buy: '20000',
      trigger: '0',
      trailing_percentage: '0',
      trailing_buy_percent: '0.012',
    });
    // A sale uses `trigger` and `trailing_percentage` instead and has no `trailing_buy_percent` at
    // all.
    expect(requestOf(sell, '1.5')).toEqual({
      ...commonFields,
      smart_type: 'smart_trade_sell_only',
      amount: '1.5',
      buy: '0',
      trigger: '20000',
      trailing_percentage: '0.012',
    });
  });
});

describe('an order at once', () => {
  // The balances are fixed at 2 BTC and 1000 USDT. The price counts only as far as the exchange's
  // kind of order needs one.
  const requestOf = (market: string, side: ExchangeOrderSide, quantity: string, price = '100') => {
    const { result } = renderHook(() =>
      MarketTradingProcessor.useUserParams(market, symbol, 2, 1000, side, quantity, 0, price),
    );
    return outcome(() => MarketTradingProcessor.getCreateOrderRequest(result.current, $st));
  };
  const own = { type: 'market', base: 'BTC', quote: 'USDT' };

  // Where market orders exist, a purchase is entered as a cost and a sale as an amount. On gate.io
  // both are amounts, and the limit price is moved by 5 % to 105 or 95. Balance and minimum follow
  // that moved price: 9.6 × 105 = 1008 exceeds 1000 although 9.6 × 100 wouldn't, and 5 ÷ 105 is
  // rounded up to 0.04762.
  it.each([
    ['quilmo.v2', buy, '10.129', { marketParam: { ...own, side: buy, spending: '10.12' } }],
    ['quilmo.v2', sell, '1.000009', { marketParam: { ...own, side: sell, amount: '1' } }],
    ['quilmo.v2', buy, '0', 'trade_error_low_cost {"cost":"10.01"}'],
    ['quilmo.v2', buy, '1000.01', 'trade_error_balance_not_enough'],
    ['quilmo.v2', sell, '0.0009', 'trade_error_low_amount {"amount":"0.00101"}'],
    // An exchange without market orders gets a limit order that is filled at once.
    [
      'gate.io',
      buy,
      '9',
      { customParam: { ...own, side: buy, type: 'limit', price: 105, amount: 9 } },
    ],
    [
      'gate.io',
      sell,
      '2',
      { customParam: { ...own, side: sell, type: 'limit', price: 95, amount: 2 } },
    ],
    ['gate.io', buy, '9.6', 'trade_error_balance_not_enough'],
    ['gate.io', buy, '0.04', 'trade_error_low_amount {"amount":"0.04762"}'],
  ])('on %s to %s %s', (market, side, quantity, result) => {
    expect(requestOf(market, side, quantity)).toEqual(result);
  });

  it.each([
    [buy, 99_879_000],
    [sell, 90_366_000],
  ])('to %s is priced in whole steps of its pair', (side, price) => {
    // Without decimals and limits, only the step of 1000 shapes the price. 95123000 × 1.05 =
    // 99879150 becomes 99879000, and 95123000 × 0.95 = 90366850 becomes 90366000, so both sides
    // are rounded down.
    const won = { ...symbol, precision: 0, priceUnit: 1000, limit: undefined };
    // Builds the parameters directly, without a hook, so no render is needed.
    const params = marketTradingParams({
      market: 'bithumb',
      symbol: won,
      side,
      quantity: '1',
      balance: { baseAvailable: 1, quoteAvailable: 1e9, baseTotalBalance: 1 },
      latestPrice: '95123000',
    });
    expect(MarketTradingProcessor.getCreateOrderRequest(params, $st)).toMatchObject({
      customParam: { type: 'limit', price },
    });
  });

  it('is not sent as a sale for a limit of 0 while there is no price', () => {
    // The limit price is derived from the latest price, so a price of 0 would offer the coins for
    // nothing. A real market order carries no price and can still be sent.
    expect(requestOf('gate.io', sell, '2', '0')).toBe('trade_query_ticker_error');
    expect(requestOf('quilmo.v2', sell, '1', '0')).toHaveProperty('marketParam');
  });

  // Seen from a price of 100, these levels are 0 %, 5 % and 11 % away.
  const asks = [
    { price: 100, quantity: 1 },
    { price: 105, quantity: 2 },
    { price: 111, quantity: 5 },
  ];

  it('gets its recommended maximum from the order book', () => {
    const { queryBuyMaxAmountToAdvice: forBuy, querySellMaxAmountToAdvice: forSell } =
      MarketTradingProcessor;
    // The level at 111 lies beyond 10 %, so 1 + 2 = 3 coins remain. With only two levels, the book
    // ends at 5 %, and that smaller rate is returned.
    expect(forBuy(asks, 100, 0.1)).toEqual({ maxAmount: 3, offsetRate: 0.1 });
    expect(forBuy(asks.slice(0, 2), 100, 0.1)).toEqual({ maxAmount: 3, offsetRate: 0.05 });
    // Bids must start with the highest price. From 111 down to 100 it is 11 ÷ 111 = 0.0991 as a
    // rate, or 0.099 after rounding, so all 8 coins count. The copy keeps `reverse` from changing
    // the shared `asks`.
    expect(forSell([...asks].reverse(), 111, 0.1)).toEqual({ maxAmount: 8, offsetRate: 0.099 });
    expect(forBuy([], 100, 0.1)).toEqual({ maxAmount: 0, offsetRate: 0.1 });
  });

  it('waits for the order book no longer than 1.5 seconds', () => {
    // Has to come before the subscription, as the timeout is scheduled at that moment and must run
    // on the fake clock.
    vi.useFakeTimers();
    const adviceFrom = (books: Observable<OrderBook>) => {
      const onAdvice = vi.fn();
      MarketTradingProcessor.queryWarningMaxAmount(symbol, 100, 0.1, buy, {
        // Hands out the given stream whatever pair is asked for, so skipping other pairs is left
        // to the processor.
        getDepthDataObservable: () => books,
      }).subscribe({ next: onAdvice, error: () => onAdvice('nothing') });
      vi.advanceTimersByTime(1500);
      // Returns all calls, so that a second advice or an error after the advice would be noticed
      // too.
      return onAdvice.mock.calls;
    };
    const book = { base: 'BTC', quote: 'USDT', asks, bids: [] };
    // The book of ETH is passed over, and the stream ends with the first book of the right pair.
    expect(adviceFrom(of({ ...book, base: 'ETH' }, book))).toEqual([
      [{ maxAmount: 3, offsetRate: 0.1 }],
    ]);
    // A stream that stays silent fails once the 1500 ms are over, while one that fails by itself
    // passes its error on.
    expect(adviceFrom(NEVER)).toEqual([['nothing']]);
    expect(adviceFrom(throwError(() => 'closed'))).toEqual([['nothing']]);
  });
});
