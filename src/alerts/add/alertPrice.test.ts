/*
 * Tests the calculations behind the form for a new alert without rendering the form: the price and
 * percentage kept by usePriceChoice, the number of decimals, and the search for a pair on another
 * exchange. The tests of the hook go through `open`, which renders it and offers short functions
 * to read the state, act as the user and pass new props. The search runs against a replaced native
 * function.
 */
import { act, renderHook } from '@testing-library/react';
import { NativeModules } from 'react-native';
import { expect, it, test, vi } from 'vitest';
import { findOnExchange } from './TradeSelectView';
import { pricePrecision, usePriceChoice } from './usePriceChoice';

/**
 * The hook only compares these keys with each other, so their format doesn't matter to it.
 */
const BTC = 'binance/BTC/USDT';
const ETH = 'binance/ETH/USDT';

type Props = Parameters<typeof usePriceChoice>[0];

const open = (latest?: number, pair = BTC, precision = 2) => {
  const initialProps: Props = { pair, precision, latest };
  const { result, rerender } = renderHook(usePriceChoice, { initialProps });
  return {
    shown: () => [result.current.price, result.current.percent],
    // Reads result.current at the moment of the call. The hook returns new functions at each
    // rendering, and older ones would work with an outdated choice.
    use: (change: (choice: typeof result.current) => void) => act(() => change(result.current)),
    // Starts from the values given to `open`, not from the last change. Whatever should persist
    // must be passed again, and leaving out isOld makes the price a live one.
    change: (props: Partial<Props>) => rerender({ pair, precision, latest, ...props }),
  };
};

it('starts with the latest price of each pair, and ignores later prices', () => {
  const form = open();
  expect(form.shown()).toEqual(['0', 0]);
  form.change({ latest: 150.129 });
  // Cut off, not rounded: 150.129 becomes 150.12.
  expect(form.shown()).toEqual(['150.12', 0]);
  form.change({ latest: 160 });
  expect(form.shown()).toEqual(['150.12', 0]);
  form.change({ pair: ETH, latest: 0.0123456 });
  expect(form.shown()).toEqual(['0.01234', 0]);
});

it('shows an old price only until a live price arrives', () => {
  const form = open();
  form.change({ latest: 100, isOld: true });
  expect(form.shown()).toEqual(['100', 0]);
  form.change({ latest: 150 });
  expect(form.shown()).toEqual(['150', 0]);

  form.change({ pair: ETH, latest: 100, isOld: true });
  form.use(({ edit }) => edit('120'));
  expect(form.shown()).toEqual(['120', 20]);
  form.change({ pair: ETH, latest: 150 });
  // The entered 120 stays, and only the percentage is computed anew: 20 above the old price of
  // 100, but 30 below the live 150, which is -20 %.
  expect(form.shown()).toEqual(['120', -20]);
});

it('keeps the entered price when a price or a precision arrives later', () => {
  const form = open();
  form.use(({ edit }) => edit('99'));
  form.change({ latest: 100 });
  form.change({ latest: 100, precision: 4 });
  expect(form.shown()).toEqual(['99', -1]);
  form.change({ pair: ETH, latest: 100 });
  expect(form.shown()).toEqual(['100', 0]);
});

test.each([
  ['an entered price', '190', ['190', -5]],
  ['an entered price beyond its ends', '700', ['700', 250]],
  ['an emptied field', '', ['', 0]],
])('%s moves the slider', (_name, text, shown) => {
  // With a latest price of 200, 190 is 10 lower, or -5 %, and 700 is 500 higher, or 250 %. An
  // emptied field counts as 0 % instead of -100 %.
  const form = open(200);
  form.use(({ edit }) => edit(text));
  expect(form.shown()).toEqual(shown);
});

it('sets the price that the slider or a percentage button stands for', () => {
  const form = open(200);
  form.use(({ shift }) => shift(-0.05));
  expect(form.shown()).toEqual(['190', -5]);
  form.use(({ slide }) => slide(33));
  expect(form.shown()).toEqual(['266', 33]);
  // The new price alone changes nothing in the form, but the next button reckons from it: 123.45
  // plus 5 % is 129.6225, rounded to two decimals.
  form.change({ latest: 123.45 });
  form.use(({ shift }) => shift(0.05));
  expect(form.shown()).toEqual(['129.62', 5]);
  const waiting = open();
  waiting.use(({ shift }) => shift(0.1));
  waiting.use(({ slide }) => slide(7));
  // Without a latest price the button does nothing, while the slider's 7 % is remembered. The
  // first price then turns it into 200 + 14 = 214.
  expect(waiting.shown()).toEqual(['0', 7]);
  waiting.change({ latest: 200 });
  expect(waiting.shown()).toEqual(['214', 7]);
});

test.each([
  [3, 100, 3],
  [0, undefined, 4],
  [undefined, 2, 4],
  [undefined, 0.002, 6],
  [undefined, 0.00002, 8],
  [undefined, 0.000002, 10],
])(
  'with %s decimals from the exchange and a price of %s, uses %d',
  (exchangePrecision, latest, decimals) => {
    // The rows with an unknown precision lie on both sides of the limits 1, 0.001 and 0.00001. The
    // row with 0 shows that an exchange's 0 is treated like a missing value.
    expect(pricePrecision({ exchangePrecision, latest })).toBe(decimals);
  },
);

it('finds the pair on another exchange, or else the most similar one', async () => {
  const market = (base: string, quote: string, exchange = 'okex') => ({
    exchange,
    base,
    quote,
    fullName: base,
  });
  const search = vi.spyOn(NativeModules.NativeUtils, 'searchMarket');
  const find = async (...listed: ReturnType<typeof market>[]) => {
    // The answer holds for one call only, so each search gets exactly the markets listed for it.
    search.mockResolvedValueOnce(listed);
    const found = await findOnExchange('okex', { exchange: 'binance', base: 'ETH', quote: 'EUR' });
    return found && `${found.base}/${found.quote}`;
  };
  const [ada, btc] = [market('ADA', 'EUR'), market('BTC', 'USDT')];
  // The exact pair stands last in the list, which shows that the match decides and not the order.
  // The next searches take away the best match one by one: first the same base, then BTC, then the
  // first market.
  expect(await find(ada, btc, market('ETH', 'USDT'), market('ETH', 'EUR'))).toBe('ETH/EUR');
  expect(await find(ada, btc, market('ETH', 'USDT'))).toBe('ETH/USDT');
  expect(await find(ada, btc)).toBe('BTC/USDT');
  expect(await find(ada)).toBe('ADA/EUR');
  // The native search may return markets of a related exchange. They are filtered out by their
  // exact name, which leaves nothing to choose from here.
  expect(await find(market('ETH', 'EUR', 'okex.swap'))).toBeUndefined();
});
