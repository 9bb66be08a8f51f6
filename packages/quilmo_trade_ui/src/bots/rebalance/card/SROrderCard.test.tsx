/*
 * Tests the card of a basket bot: its name, coin prices, next rebalance, progress messages and
 * trigger prices. The show helper renders a basket with fixed tickers and moves the fake clock on
 * by a second before the text is read. One test calls basketProgress directly, because the card's
 * text contains only message ids.
 */
import { getTradeDependencyInstance, type Ticker } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { of } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { botOf } from '../../__fixtures__/bots';
import { showCard } from '../../__fixtures__/showCard';
import { basketProgress } from './basketProgress';

vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

/**
 * The tiny price checks that a card writes 0.0000002, where String() would give "2e-7".
 */
const basesTicker = [
  { base: 'BTC', quote: 'USDT', latest: 26000 },
  { base: 'ETH', quote: 'USDT', latest: 0.0000002 },
] as Ticker[];

const none = { condition: null, condition_direction: null, trigger_time: null };
const coinsOf = (...names: string[]) =>
  names.map((base) => ({ base, percent: '0.1', current_base_amount: '0.5', ...none }));
/**
 * Only SOL has both a price and a direction. ETH keeps the null direction from none, so the tip
 * must not list it.
 */
const waitingForPrices = {
  portfolio: [
    ...coinsOf('BTC'),
    { base: 'ETH', percent: '0.9', ...none, condition: '0.0000003' },
    { base: 'SOL', percent: '0.9', ...none, condition: '150.5', condition_direction: '-1' },
  ],
};

beforeEach(() => {
  const app = getTradeDependencyInstance();
  vi.spyOn(app, 'getMarketSymbolAsync').mockReturnValue(of([]));
  vi.spyOn(app, 'getRunTimeHost').mockReturnValue({} as never);
  vi.useFakeTimers({ now: 1_700_000_000_000 });
});

const show = (data: object, record?: object) => {
  const { container } = showCard(botOf('smart_rebalance', data, record), { basesTicker });
  act(() => void vi.advanceTimersByTime(1000));
  return container;
};

const pairBasket = { kv_order_sub_type: 'double_coins', portfolio: coinsOf('BTC', 'ETH') };
const canceling = { status: 'canceling' };

// Titles and values run together in the expected texts. Four coins are cut to three names and
// dots, and a basket of two coins without a sub type still counts as a pair.
test.each<[data: object, text: string, record?: object]>([
  [{}, 'BTC/ETH/USDT trading_multi_coin_rebalance'],
  [{ portfolio: coinsOf('A', 'B', 'C', 'D') }, 'A/B/C... trading_multi_coin_rebalance'],
  [pairBasket, 'BTC/ETH trading_double_coin_rebalance'],
  [{ ...pairBasket, kv_order_sub_type: null }, 'BTC/ETH trading_double_coin_rebalance'],
  [{}, 'ETH grid_current_price_proUSDT0.0000002'],
  [{ rebalance_param: '0.0057' }, 'sr_next_rebalance_timesr_order_period_threshold'],
  [{ rebalance_enabled: false }, 'sr_next_rebalance_timesr_order_rebalance_unabled'],
  [{ status: 'open_position' }, 'sr_cancel_status_open_content_1'],
  [{ ...pairBasket, status: 'close_position' }, 'grid_pro_cancel_order_content4', canceling],
  [
    { ...pairBasket, status: 'close_position', convert_into_earn_coin: true },
    'sr_cancel_status_close_content',
    canceling,
  ],
])('the card of a basket with %j shows %s', (data, text, record) => {
  expect(show(data, record).textContent).toContain(text);
});

test('a basket does not name coins that the user has removed while it buys the others', () => {
  const removed = { ...coinsOf('ETH')[0], is_deleted: true };
  // Two of the four coins remain: ETH is removed, and USDT is the currency that the basket pays
  // with.
  const portfolio = [removed, ...coinsOf('BTC', 'SOL', 'USDT')];
  const bot = botOf('smart_rebalance', { portfolio, status: 'open_position' });
  const progress = basketProgress(bot, (id, values) => `${id} ${JSON.stringify(values)}`);
  expect(progress?.text).toBe('sr_cancel_status_open_content_1 {"coins":"BTC、SOL","count":2}');
});

test('a basket that waits for its trigger prices shows them, and can only be stopped', async () => {
  show(waitingForPrices);
  // findByText polls with timers, which would stand still under the fake clock.
  vi.useRealTimers();
  expect(screen.queryByText('sr_next_rebalance_time')).toBeNull();
  expect(screen.queryByRole('button', { name: 'fsa_action_sheet_more' })).toBeNull();
  fireEvent.click(screen.getByText('sr_condition_tip_detail'));
  await screen.findByText('SOL trade_direction_down 150.5USDT');
  // This check has to follow the wait for SOL; before the list is open, it would pass without
  // proving anything.
  expect(screen.queryByText(/^(BTC|ETH) trade_direction/)).toBeNull();
});
