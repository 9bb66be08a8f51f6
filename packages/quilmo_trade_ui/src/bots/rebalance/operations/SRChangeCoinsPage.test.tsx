/*
 * Tests the page that changes the coins of a running basket, from the checks before the
 * confirmation sheet to the handling of the service's answer. Each test opens the page through
 * open(), which presses the page's confirm button once. Tests that go further press the button in
 * the sheet with confirmInSheet() and then look at the request, the messages and whether the page
 * was closed. The navigation mocks and the route object are shared by the tests of this module.
 */
import type { ExchangeOrder, ExchangeSymbol } from '@kestrelvane/trade_lib';
import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { act, fireEvent, screen } from '@testing-library/react';
import { type Observable, of, Subject, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { press } from '../../../__fixtures__/formHands';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { StackBottomSheet } from '../../../kit/sheets/StackBottomSheet';
import { botOf } from '../../__fixtures__/bots';
import { SRChangeCoinsPage } from './SRChangeCoinsPage';

vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

const goBack = vi.fn();
const isFocused = vi.fn(() => true);
/**
 * open() fills in the parameters before it renders, because the page reads them through the mocked
 * useRoute.
 */
const route: { params?: object } = {};
// Vitest hoists this call above the imports. The factory may still use goBack, isFocused and
// route, because they are read when the hooks run and not when the mock is set up.
vi.mock('@react-navigation/native', async (importOriginal) => ({
  ...(await importOriginal<object>()),
  useNavigation: () => ({ navigate: () => {}, isFocused, goBack }),
  useRoute: () => route,
}));

/**
 * The service mock below knows no symbol for this coin. Coins are numbered from C0, so only a
 * basket of at least eight coins contains it.
 */
const DELISTED = 'C7';

/**
 * The investment is fixed at 100, so the profit makes up the rest: a worth of 450 needs a profit
 * of 350. The coins share the basket equally, for example '0.5' each for two.
 */
const basketOf = (worth: number, coins: number): ExchangeOrder => {
  const portfolio = Array.from({ length: coins }, (_, index) => ({
    base: `C${index}`,
    percent: String(1 / coins),
    condition: null,
    condition_direction: null,
    trigger_time: null,
  }));
  const order = botOf('smart_rebalance', { quote_total_investment: '100', portfolio });
  if (order.exchangeSROrder) order.exchangeSROrder.totalProfit = worth - 100;
  return order;
};

const open = async (order: ExchangeOrder, update: () => Observable<unknown> = () => of({})) => {
  vi.spyOn(getTradeDependencyInstance(), 'getRunTimeHost').mockReturnValue({} as never);
  // goBack is shared, so calls from an earlier test would otherwise be counted here.
  goBack.mockClear();
  const smartRebalanceUpdatePortfolio = vi.fn(update);
  const symbolOf = (base: string) =>
    base === DELISTED ? undefined : ({ base, baseDisplay: base } as ExchangeSymbol);
  const tradeAPI = {
    getRawSymbols: () => of([]),
    getSymbol: symbolOf,
    smartRebalanceUpdatePortfolio,
  };
  route.params = { order, tradeAPI };
  renderInTheme(
    <StackBottomSheet>
      <SRChangeCoinsPage />
    </StackBottomSheet>,
  );
  // Lets pending promises and state updates settle, so that the held coins are in the form before
  // the press.
  await act(async () => {});
  await press('trade_enter');
  return smartRebalanceUpdatePortfolio;
};

// A coin needs 100 USDT. So 199.99 pays for one coin, 200 for two and 450 for four but not five.
// In the last row seven coins of 0.125 remain, which add up to 0.875.
test.each([
  [199.99, 2, 'sr_order_change_coins_low_balance'],
  [200, 2, undefined],
  [450, 5, 'sr_order_change_coins_too_more'],
  [450, 4, undefined],
  // One of the coins is delisted and left out, so the others don't add up to 100 %.
  [2500, 8, 'smart_rebalance_percent_can_not_more_than_one'],
])('a basket worth %d USDT with %d coins: %s', async (worth, coins, message) => {
  await open(basketOf(worth, coins));
  await screen.findByText(message ?? 'sr_order_change_coins_action_title');
});

const confirmInSheet = async () => {
  await screen.findByText('sr_order_change_coins_action_title');
  // The page below the sheet has a button with the same text. The last match is the one in the
  // sheet.
  const enter = screen.getAllByText('trade_enter').at(-1);
  await act(async () => {
    if (!enter) return;
    // Both clicks happen in one act, before React can render a changed button between them.
    fireEvent.click(enter);
    fireEvent.click(enter);
  });
};

test('two quick presses change the coins once, and the page closes after the response', async () => {
  // The Subject holds the answer back until the test sends it, so the state during the request can
  // be checked.
  const answer = new Subject();
  const update = await open(basketOf(200, 2), () => answer);
  await confirmInSheet();
  const portfolio = ['C0', 'C1'].map((base) => ({ base, percent: '0.5' }));
  expect(update.mock.calls).toEqual([['bot', portfolio]]);
  expect(goBack).not.toHaveBeenCalled();
  await act(async () => answer.next({}));
  expect(goBack).toHaveBeenCalledOnce();
});

test('the response closes no page that a notification has opened meanwhile', async () => {
  const answer = new Subject();
  await open(basketOf(200, 2), () => answer);
  await confirmInSheet();
  // The page asks for the focus once, when the answer arrives, so a single false is enough.
  isFocused.mockReturnValueOnce(false);
  await act(async () => answer.next({}));
  expect(goBack).not.toHaveBeenCalled();
});

// The rows cover an exceeded investment, a code with its own text, a code for which the service's
// message is shown, and a failure that is no structured answer and so counts as lost.
test.each([
  [{ code: -60006 }, 'sr_order_change_coins_invest_exceed'],
  [{ code: -50005, data: { base: 'BTC', quote: 'USDT' } }, 'fsa_cancel_error_50'],
  [{ code: -50005, message: 'closed' }, 'closed'],
  ['Bad gateway', 'transfer_answer_lost'],
])('the failure %j leaves the page open and shows %s', async (failure, message) => {
  await open(basketOf(200, 2), () => throwError(() => failure));
  await confirmInSheet();
  await screen.findByText(message);
  expect(goBack).not.toHaveBeenCalled();
});
