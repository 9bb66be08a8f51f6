/*
 * Tests the classic grid form through what the user sees and the orders it sends. `open` renders
 * the form with a fake trade API whose answers a test can replace by late, missing or changing
 * ones. `change` then passes new props to the open form, and `sent` collects the requests. The
 * cases cover the AI panel, the manual form filled from it or from a copied bot, and the creation
 * of an order.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react';
import { defer, NEVER, type Observable, of, Subject } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { field, press, type } from '../../../__fixtures__/formHands';
import { balanceOf, openForm, pairOf } from '../../__fixtures__/openForm';
import type { CopiedOrder } from '../../create/BaseTradingProps';
import { GridTradingClassic } from './GridTradingClassic';
import { GridTradingClassicManual } from './GridTradingClassicManual';

// Vitest moves this call above the imports, so the form already gets the fixture when it loads.
vi.mock(
  '../../../kit/sheets/BottomSheet',
  () => import('../../../kit/sheets/__fixtures__/BottomSheet'),
);

/**
 * The minimum appears as "50" in the investment field of the AI panel.
 */
const GRID_CHECK = { result: true, min_quote_investment: 50 };

/**
 * The range surrounds the latest price of 25000 given in `open`. The crash test depends on that.
 */
const PROPOSAL = { high: 30000, low: 20000, grid_count: 10, annualized: -0.2 };

interface Given {
  exchangeOrder?: CopiedOrder;
  gridCheck?: Observable<object>;
  strategy?: Observable<object | undefined>;
}

/**
 * By default the checks and the proposal answer at once, so a test without options starts with a
 * finished AI panel.
 */
const open = ({ exchangeOrder, gridCheck = of(GRID_CHECK), strategy = of(PROPOSAL) }: Given = {}) =>
  openForm(GridTradingClassic, {
    market: 'okex',
    symbol: pairOf('BTC'),
    ticker: { latest: 25000 } as never,
    balance: balanceOf(1, 9000),
    tradeAPI: {
      // MBTC is the only pair that can be looked up, which the offer to trade it instead of BTC
      // needs.
      getSymbol: (base: string) => (base === 'MBTC' ? pairOf(base) : undefined),
      requireAIStrategyWithSymbol: () => strategy,
      queryExchangeFeeRate: () => of(0.001),
      checkGridOrderCanCreate: () => gridCheck,
      queryTradeLimit: () =>
        of({ amount: { min: '0.001', max: null }, cost: { min: '5', max: null } }),
    },
    orderType: 'grid_v3',
    maxCount: 150,
    exchangeOrder,
  });

test('says why there is no proposed grid to create', async () => {
  const { sent } = await open({ strategy: of(undefined) });
  // The panel shows the reason once; after the press it appears a second time as the answer to the
  // user.
  expect(screen.getAllByText('trade_symbol_ai_no_result')).toHaveLength(1);
  await press('trade_create');
  expect(screen.getAllByText('trade_symbol_ai_no_result')).toHaveLength(2);
  expect(sent).toEqual([]);
});

test('blames the network when the proposed grid takes long', async () => {
  // The fake clock also moves on with real time, so the awaited helpers don't hang.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  await open({ strategy: NEVER });
  act(() => vi.advanceTimersByTime(10_000));
  expect(screen.getAllByText('network_error')).toHaveLength(1);
  await press('trade_create');
  expect(screen.getAllByText('network_error')).toHaveLength(2);
});

/**
 * The label depends on whether the bot invests one coin or both, so the pattern accepts either.
 */
const INVESTMENT = /^trade_(total_investment|grid_per_volume) /;
/**
 * Looks the field up anew on each call, because switching between panel and manual form can
 * replace the element.
 */
const investment = () => field(INVESTMENT);

/** The texts of the fields for lower price, upper price, number of grids and investment. */
const fieldValues = () =>
  [/^trade_lower_price/, /^trade_upper_price/, /^trade_grid_count/]
    .map((name) => field(name).value)
    .concat(investment().value);

test('the AI panel proposes the minimum investment until the user enters another one', async () => {
  const { change } = await open();
  expect(investment().value).toBe('50');
  await type(INVESTMENT, '70');
  // BTC again is no change of pair, so the 70 stays. ETH below brings back the minimum.
  await change({ symbol: pairOf('BTC') });
  expect(investment().value).toBe('70');
  await change({ symbol: pairOf('ETH') });
  expect(investment().value).toBe('50');
  await press('trade_copy_params_to_manual');
  // The minimum is only a proposal of the AI panel, so the manual form starts with an empty
  // investment.
  expect(fieldValues()).toEqual(['20000', '30000', '10', '']);
});

test("the user's input replaces the minimum investment, also when that arrives in a focused field", async () => {
  // A subject lets the minimum arrive at a chosen moment, here while the field has the focus.
  const gridCheck = new Subject<object>();
  await open({ gridCheck });
  const focus = () => act(async () => investment().focus());
  await focus();
  await act(async () => gridCheck.next(GRID_CHECK));
  expect(investment().value).toBe('');
  await act(async () => investment().blur());
  expect(investment().value).toBe('50');

  await focus();
  const selected = () => [investment().selectionStart, investment().selectionEnd];
  // The whole "50" is selected, so typing replaces it. The selection may come after the focus
  // event, hence the waiting.
  await vi.waitFor(() => expect(selected()).toEqual([0, 2]));
  await type(INVESTMENT, '400');
  await act(async () => investment().blur());
  expect(investment().value).toBe('400');
  await focus();
  // Gives a late selection time to happen; without the pause, the check below could pass too
  // early. `[0, 3]` would be all of "400".
  await act(async () => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(selected()).not.toEqual([0, 3]);
});

test('after a crash, the AI panel offers no grid before the service has proposed another one', async () => {
  const secondProposal = new Subject<object>();
  // `defer` takes the next entry for each subscription: first the usual proposal, then the one
  // that the test controls, then no answer.
  const proposals = [of(PROPOSAL), secondProposal];
  const { sent, change } = await open({ strategy: defer(() => proposals.shift() ?? NEVER) });
  // 9000 is below the lower price of 20000, so the first proposal no longer fits.
  await change({ ticker: { latest: 9000 } as never });
  await screen.findByText('trade_selector_manual_type');
  await press('trade_create');
  await act(async () => secondProposal.next({ ...PROPOSAL, high: 10000, low: 8000 }));
  screen.getByText('8000-10000');
  // The press came while there was no grid. The late proposal must not turn it into a
  // confirmation.
  expect(screen.queryByText('button_ok')).toBeNull();
  expect(sent).toEqual([]);
});

test('the proposed grid can be copied and changed, and is removed for another pair', async () => {
  const { change } = await open();
  await press('trade_copy_params_to_manual');
  await type(INVESTMENT, '400');
  expect(fieldValues()).toEqual(['20000', '30000', '10', '400']);
  await change({ symbol: pairOf('ETH') });
  expect(fieldValues()).toEqual(['', '', '', '']);
});

test('the end of the slider invests the whole balance, also after the balance has changed', async () => {
  const { change } = await open();
  const slideToEnd = () =>
    act(
      async () =>
        void fireEvent.keyDown(screen.getAllByRole('slider')[0] as Element, { key: 'End' }),
    );
  // The first round tests the AI panel, the second one the manual form.
  for (const isManual of [false, true]) {
    if (isManual) await press('trade_copy_params_to_manual');
    await slideToEnd();
    expect(investment().value).toBe('9000');
    await change({ balance: balanceOf(1, 8000) });
    // A new balance doesn't rewrite the chosen amount; only moving the slider again does.
    expect(investment().value).toBe('9000');
    await slideToEnd();
    expect(investment().value).toBe('8000');
    // Brings back the original props, so the second round starts with a balance of 9000 again.
    await change();
  }
});

// The copied order opens the manual form directly. Numbers like 0.0000005, which JavaScript prints
// as 5e-7, must appear as plain decimals.
test('a copied bot fills all fields but the investment', async () => {
  await open({
    exchangeOrder: {
      id: 'b7',
      exchangeGridV3Order: {
        high: 0.0000012,
        low: 0.0000005,
        number: 12,
        gridType: 'geometric',
        stop: 0.0000004,
        trailing: 0.0000013,
        condition: 9,
        isConditionAndNotTriggered: false,
      },
    },
  });
  await press('list_unfold');
  expect(fieldValues()).toEqual(['0.0000005', '0.0000012', '12', '']);
  // The copied condition of 9 is left out, because the order isn't waiting for its trigger any
  // more.
  expect(field(/^trade_conditional/).value).toBe('');
  expect(field(/^trade_stop_loss/).value).toBe('0.0000004');
  expect(field(/^trade_take_profit/).value).toBe('0.0000013');
  const [geometric] = screen.getAllByRole('radio', { name: 'grid_geometric_interval' });
  expect(geometric?.getAttribute('aria-checked')).toBe('true');
});

test('remembers the grid type for the next bot, also after a restart', async () => {
  const geometric = () => screen.getAllByRole('radio', { name: 'grid_geometric_interval' })[0];
  await open();
  await press('trade_copy_params_to_manual');
  await press('list_unfold');
  await act(async () => void fireEvent.click(geometric() as Element));
  // Unmounts the first form, so the grid type can't come from the state of its components.
  cleanup();
  await open();
  await press('trade_copy_params_to_manual');
  expect(geometric()?.getAttribute('aria-checked')).toBe('true');
});

// The amount of 400 counted the quote coin. With an `initBaseAmount` the field asks for a quantity
// per grid, where 400 would mean something else.
test('copying a bot that invests both coins empties the investment, which counts another coin now', async () => {
  const { change } = await open();
  await press('trade_copy_params_to_manual');
  await type(INVESTMENT, '400');
  const grid = { high: 30000, low: 20000, number: 12, gridType: 'arithmetic' } as const;
  await change({ exchangeOrder: { exchangeGridV3Order: { ...grid, initBaseAmount: 1 } } });
  expect(fieldValues()).toEqual(['20000', '30000', '12', '']);
});

test.each([
  ['one coin', 0, /^trade_total_investment/],
  ['both coins', 500, /^trade_grid_per_volume/],
])('the copy of a short grid that invested %s does the same', async (_name, quoteAmount, label) => {
  // The base amount is the same in both cases, so the quote amount of 0 or 500 alone decides the
  // label.
  const amounts = { initBaseAmount: 1, initQuoteAmount: quoteAmount };
  await openForm(GridTradingClassicManual, {
    tradeAPI: { queryExchangeFeeRate: () => NEVER, checkGridOrderCanCreate: () => NEVER },
    orderType: 'short_grid',
    trend: 'short',
    earnCoin: 'ETH',
    earnCoinDisplay: 'ETH',
    exchangeOrder: { exchangeShortGridOrder: { high: 120, low: 90, number: 5, ...amounts } },
  });
  // The lookup is the check: the fee and the minimum never arrive, so the label has to follow from
  // the copied order.
  field(label);
});

test('investing both coins asks for the quantity of one grid', async () => {
  await open();
  await press('trade_copy_params_to_manual');
  await type(INVESTMENT, '400');
  await press('list_unfold');
  await press('grid_invest_both_base_quote');
  // The switch discards the 400, as its unit has changed.
  expect(investment().value).toBe('');
  await type(INVESTMENT, '0.9');
  expect(screen.getByText('trade_grid_balance_not_enough:')).toBeTruthy();
  await press('trade_create');
  expect(await screen.findByText('trade_error_balance_not_enough')).toBeTruthy();
});

// 3000 USDT is the first amount that goes through without a question; 2999.99 brings up the
// choice. MBTC is priced at a thousandth of BTC, so the lower price of 20000 becomes 20, while the
// investment in USDT stays the same.
test.each([
  { invest: '2999.99', choice: 'use_quote_instead MBTC', base: 'MBTC', bottom: '20' },
  { invest: '2999.99', choice: 'still_use_quote BTC', base: 'BTC', bottom: '20000' },
  { invest: '3000', choice: undefined, base: 'BTC', bottom: '20000' },
])('a grid on BTC with $invest USDT trades $base', async ({ invest, choice, base, bottom }) => {
  const { sent } = await open();
  await press('trade_copy_params_to_manual');
  await type(INVESTMENT, invest);
  await press('trade_create');
  if (choice) {
    await press(choice);
    await press('trade_enter');
  }
  await press('button_ok');
  expect(sent).toMatchObject([{ gridProParam: { base, bottom, quote_total_investment: invest } }]);
  // After the order is sent, the form is empty again.
  expect(fieldValues()).toEqual(['', '', '', '']);
});
