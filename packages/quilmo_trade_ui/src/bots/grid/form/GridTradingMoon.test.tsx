/*
 * Runs the moon form against a stubbed service and checks the request it sends. The table covers
 * the choice between the BTC and MBTC pairs on both sides of the limit; the last test covers how a
 * slider amount behaves when the balance changes. Both go through `open`, which sets the prices, a
 * balance of 9000 and the limit.
 */
import type { MoonStrategy } from '@kestrelvane/trade_processors';
import { act, fireEvent, screen } from '@testing-library/react';
import { of } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { fieldValues, press, type } from '../../../__fixtures__/formHands';
import { openForm, pairOf } from '../../__fixtures__/openForm';
import { GridTradingMoon } from './GridTradingMoon';

// Vitest hoists this call above the imports, so the form already loads with the fixture sheet.
vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

const strategy: MoonStrategy = {
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  bottom: '6000',
  top: '60000',
  count: '500',
  grid_type: 'arithmetic',
  use_mcoin_limit: '3000',
};

/**
 * The limit is written after the spread, so `undefined` really replaces the "3000" of `strategy`.
 * The precision of 4 on `mSymbol` is what gives "6.0000" in the expected range.
 */
const open = (limit: MoonStrategy['use_mcoin_limit']) =>
  openForm(GridTradingMoon, {
    tradeAPI: {
      queryQuilmoFeeRate: () => of({ makerFeeRate: 0.0005, takerFeeRate: 0.0005 }),
      checkGridOrderCanCreate: () => of({ result: true, min_quote_investment: 50 }),
      queryTradeLimit: () => of({ amount: { min: '0', max: null }, cost: { min: '5', max: null } }),
    },
    symbol: pairOf('BTC'),
    ticker: { latest: 25000 } as never,
    mSymbol: { ...pairOf('MBTC'), precision: 4 },
    mTicker: { latest: 25 } as never,
    quoteBalance: 9000,
    strategy: { ...strategy, use_mcoin_limit: limit },
  });

// 2999.99 is below 3000, so prices are divided by 1000: 6000 becomes 6.0000. Exactly 3000 stays on
// BTC. A limit of `undefined` or 0 means no limit, so even 100 trades BTC.
test.each([
  { invest: '2999.99', limit: '3000', base: 'MBTC', range: ['6.0000', '60.0000'] },
  { invest: '3000', limit: '3000', base: 'BTC', range: ['6000', '60000'] },
  { invest: '100', limit: undefined, base: 'BTC', range: ['6000', '60000'] },
  { invest: '100', limit: 0, base: 'BTC', range: ['6000', '60000'] },
])('$invest USDT with a limit of $limit trade $base', async ({ invest, limit, base, range }) => {
  const { sent } = await open(limit);
  // React Native crashes when a number stands outside a text.
  expect(screen.queryByText('0')).toBeNull();
  await type(/^trade_total_investment/, invest);
  await press('trade_create');
  await press('button_ok');
  const [bottom, top] = range;
  // Matching against an array also checks its length, so exactly one request may be sent. The
  // investment isn't scaled with the prices.
  expect(sent).toMatchObject([
    {
      copyType: 'moon_bot',
      copyFrom: 'moon_bot',
      gridProParam: {
        type: 'grid_v3',
        base,
        bottom,
        top,
        row: 500,
        quote_total_investment: invest,
      },
    },
  ]);
  // The investment is the form's single field, and it's empty again after creation.
  expect(fieldValues()).toEqual(['']);
  // The tip depends on the limit and not on the chosen pair, so it also shows for 3000, which
  // trades BTC.
  expect(screen.queryAllByText(/^tip_moon_bot_auto_use_mbtc/)).toHaveLength(limit ? 1 : 0);
});

test('the end of the slider invests the whole balance, also after the balance has changed', async () => {
  const { change } = await open('3000');
  const slideToEnd = () =>
    act(async () => void fireEvent.keyDown(screen.getByRole('slider'), { key: 'End' }));
  await slideToEnd();
  expect(fieldValues()).toEqual(['9000']);
  await change({ quoteBalance: 2000 });
  // The amount was kept as a figure, so the smaller balance doesn't change it until the slider
  // moves again.
  expect(fieldValues()).toEqual(['9000']);
  await slideToEnd();
  expect(fieldValues()).toEqual(['2000']);
});
