/*
 * Drives both creation forms as a user would, by typing and pressing, and compares the requests
 * that reach `sent`. The host app is replaced by observables that answer at once, never answer or
 * complete empty, so each test controls which data the form has. Rejected input must show its
 * reason and leave `sent` empty.
 */
import { FutureAPIImp, getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { screen } from '@testing-library/react';
import { EMPTY, NEVER, of } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { press, type } from '../../../__fixtures__/formHands';
import { openForm, pairOf, stored } from '../../__fixtures__/openForm';
import { CM_FSArbitraging } from './CM_FSArbitraging';
import { FSArbitraging } from './FSArbitraging';

vi.mock('../../../kit/feedback/ProgressHUD', () => ({
  ProgressHUD: { show: () => {}, dismiss: () => {} },
}));

/** Simulates the host app's pages: ETH is chosen for the bot, and USDT to invest. */
const navigate = vi.fn((_route: string, params: Record<string, (coin: unknown) => void>) => {
  // Each route passes only one of these callbacks, so the optional calls let one mock serve both
  // pages.
  params.onCoinSelect?.({ base: 'ETH' });
  params.onChoose?.('USDT');
});
vi.mock('@react-navigation/native', () => ({
  // `navigate` is read when the hook runs, not when the mock is set up. This matters because
  // `vi.mock` is hoisted above the constant.
  useNavigation: () => ({
    navigate,
    getParent: () => undefined,
    getState: () => ({ routeNames: ['CMFeeRatePage', 'CMFSAInvestChooseCoin'] }),
  }),
}));

beforeEach(() => {
  vi.spyOn(getTradeDependencyInstance(), 'getRunTimeHost').mockReturnValue({} as never);
});

const limit = { amount: { min: 0.001 }, cost: { min: 5 }, dumping: { min: 0.001 } };
const spot = { ...pairOf('ETH'), limit };
const swap = { ...pairOf('ETH.SWAP'), baseDisplay: 'ETH', limit };

/**
 * The futures API is built on the real prototype without running its constructor, and the
 * functions listed here hide the prototype's own.
 */
const market = (key = 'swap') => ({
  tradeAPI: { queryCoinTransferInfo: () => of({ spotCoins: [], futureCoins: [] }) },
  futureAPI: Object.assign(Object.create(FutureAPIImp.prototype), {
    getInnerApiKeyInfo: () => ({ swapCloudKeyId: key }),
    getFuturePositions: () => of([]),
    queryFutureOpenOrders: () => of([]),
    getExchangeSymbols: () => EMPTY,
  }),
  fetchOrderBooks: () => NEVER,
  fetchSpotSymbolData: () => of({ symbolMap: new Map([['ETH_USDT', spot]]) }),
  fetchSwapSymbolData: () => of({ symbolMap: new Map([['ETH.SWAP_USDT', swap]]) }),
});
const fetchTicker = (_exchange: string, base: string, quote: string) =>
  of({ base, quote, latest: 100 } as never);
const openArbitrage = () => {
  // Stored before the form opens, because the gap field that the tests type into is inside the
  // advanced settings.
  stored.set('fsa_advanced_setting', 'true');
  const pair = { base: 'ETH', quote: 'USDT', balance: 1000 as never };
  return openForm(FSArbitraging, { ...market(), ...pair, fetchTicker } as never);
};

// The form takes per cent and the request holds a fraction: "0,5" is read as 0.5 and sent as
// 0.005. An untouched field sends the form's initial limit, and a cleared one sends 0.
test.each([
  [undefined, '-0.001'],
  ['0,5', '0.005'],
  ['', '0'],
])('sends a gap limit of %j per cent as %s', async (gap, fraction) => {
  const { sent } = await openArbitrage();
  await type(/trade_total_investment/, '60,5');
  if (gap !== undefined) await type('fas_price_diff_contrl', gap);
  await press('trade_create');
  expect(sent).toMatchObject([
    { fsaParams: { investment: '60.5', leverage: '2', price_diff_limit: fraction } },
  ]);
});

// The first two cases have a valid amount and a gap out of range, and the last two a valid gap
// with an amount that is too low or empty.
test.each([
  ['60', '-50.01', 'fsa_create_order_price_diff_too_low'],
  ['60', '100.5', 'fsa_order_gap_change_max'],
  ['49', '-0.1', 'trade_error_low_amount'],
  ['', '-0.1', 'trade_input_param_please'],
])('rejects %j USDT at a gap of %s: %s', async (invest, gap, reason) => {
  const { sent } = await openArbitrage();
  await type(/trade_total_investment/, invest);
  await type('fas_price_diff_contrl', gap);
  await press('trade_create');
  screen.getByText(reason);
  expect(sent).toEqual([]);
});

test('knows the minimum investment while the host app fetches the prices again', async () => {
  const { sent, change } = await openArbitrage();
  await type(/trade_total_investment/, '49');
  // The new source never emits, so the minimum can only come from the price that was loaded
  // before.
  await change({ fetchTicker: () => NEVER });
  await press('trade_create');
  screen.getByText('trade_error_low_amount');
  expect(sent).toEqual([]);
});

test('creates a coin-margined bot with the coins that were chosen on the pages of the host app', async () => {
  // Answers with 100 of whichever coin the form asks for, so the 20 typed below is covered.
  const fetchBalance = ([currency]: readonly string[]) => of([{ currency, available: 100 }]);
  const { sent } = await openForm(CM_FSArbitraging, { ...market(), fetchBalance } as never);
  await press('cm_fsa_choose_coin_please');
  await press('cm_fsa_choose_invest_coin_please');
  await type(/trade_total_investment/, '20');
  await press('trade_create');
  expect(sent).toMatchObject([
    { cm_fsaParams: { base: 'ETH', quote: 'USDT', swap_base: 'ETH.CMSWAP', investment: '20' } },
  ]);
});
