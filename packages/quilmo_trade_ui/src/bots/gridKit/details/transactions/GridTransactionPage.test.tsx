import type { ExchangeOrder, Ticker, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { delay, of } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../../../__fixtures__/renderInTheme';
import { gridBot, short, waiting } from '../../__fixtures__/gridBot';
import { GridTransactionPage } from './GridTransactionPage';

// Gives the list the height of a phone, because jsdom has no layout.
vi.mock('../../../../kit/text/Constants', async (importOriginal) => {
  const { Constants } = await importOriginal<typeof import('../../../../kit/text/Constants')>();
  return { Constants: { ...Constants, screenHeight: 844 } };
});

const order = (filled_value: number) => ({ exchangeCustomOrder: { filled_value, feeInQuote: 0 } });
const api = {
  queryBotExchangeCloseOrderList: () => of([]),
  queryGridPairedCloseOrderList: () =>
    of({ pairedOrderList: [{ buyOrder: order(100), sellOrder: order(101) }] }),
} as unknown as TradeAPIImpl;

const renderPage = (orderInfo: ExchangeOrder, exchangeDataProviderApi = api, latest?: number) =>
  renderInTheme(
    <Provider store={legacy_createStore(() => ({ theme }))}>
      <GridTransactionPage
        {...{ theme, quote: 'USDT', orderId: '7', orderInfo }}
        $st={(id) => id}
        exchangeDataProviderApi={exchangeDataProviderApi}
        ticker={latest === undefined ? undefined : ({ latest } as Ticker)}
        onInterestTouch={() => {}}
      />
    </Provider>,
  );

it.each([
  ['grid_v3', {}, '+1USDT'],
  // The profit is counted in quote coins. Without a price, it can't be converted into the base
  // coin.
  ['short_grid', short, '--BTC'],
])('lists the trades of a %s also while there is no price', (type, data, profit) => {
  renderPage(gridBot(type, data));
  expect(screen.getByRole('button', { expanded: false }).textContent).toContain(profit);
});

it.each([
  ['running', {}, {}, '+0.02BTC'],
  ['stopped', { closed_price: '25' }, { status: 'canceled' }, '+0.04BTC'],
  ['stopped, without a closing price', {}, { status: 'canceled' }, '--BTC'],
])(
  'converts the profit of a trade into base coins for a grid that is %s',
  (_, data, record, profit) => {
    renderPage(gridBot('short_grid', { ...short, ...data }, record), api, 50);
    expect(screen.getByRole('button', { expanded: false }).textContent).toContain(profit);
  },
);

it('fills the screen with pages of few trades, each requested once', async () => {
  const queryGridPairedCloseOrderList = vi.fn((_id: string, _type: string, token = '0') => {
    const page = Number(token);
    const pairedOrderList = Array.from({ length: 5 }, (_, index) => ({
      buyOrder: { id: `buy ${page}/${index}`, ...order(100) },
      sellOrder: { id: `sell ${page}/${index}`, ...order(101) },
    }));
    return of({ pairedOrderList, nextPageToken: page < 2 ? String(page + 1) : '' }).pipe(delay(0));
  });
  renderPage(gridBot('grid_v3'), {
    ...api,
    queryGridPairedCloseOrderList,
  } as unknown as TradeAPIImpl);
  await waitFor(() => expect(screen.getAllByRole('button', { expanded: false })).toHaveLength(15));
  const tokens = queryGridPairedCloseOrderList.mock.calls.map(([, , token]) => token);
  expect(tokens).toEqual([undefined, '1', '2']);
});

const POSITION_LEFT = 'transaction_grid_close_position_left';
const COINS_LEFT = 'transaction_grid_close_bottom_tip';

it.each([
  ['future_grid', {}, [POSITION_LEFT]],
  ['future_grid', { convert_into_earn_coin: true }, []],
  // This bot was stopped before it opened a position, so no position is left.
  ['future_grid', waiting, []],
  ['grid_v3', {}, [COINS_LEFT]],
])('says what a stopped %s with %j has left behind', (type, data, notes) => {
  const stopped = { convert_into_earn_coin: false, ...data };
  renderPage(gridBot(type, stopped, { status: 'canceled' }));
  const shown = [POSITION_LEFT, COINS_LEFT].filter((id) => screen.queryByText(id));
  expect(shown).toEqual(notes);
});

const apiWithPurchase = {
  ...api,
  queryGridPairedCloseOrderList: () =>
    of({ pairedOrderList: [{ buyOrder: { ...order(100), quote: 'USDT' } }] }),
} as unknown as TradeAPIImpl;

it.each([
  ['grid_v3', { convert_into_earn_coin: false }, 'grid_transaction_cancel'],
  ['grid_v3', { convert_into_earn_coin: true }, 'grid_future_transaction_cancel'],
  // The two oldest types don't say whether they have sold their coins.
  ['ig', { base_amount: '0.01' }, 'grid_transaction_cancel'],
  ['ig', { base_amount: '0' }, 'grid_future_transaction_cancel'],
])(
  'says that a purchase was not sold only if a stopped %s has kept coins: %j',
  (type, data, text) => {
    renderPage(gridBot(type, data, { status: 'canceled' }), apiWithPurchase);
    screen.getByText(text);
  },
);

it.each([
  ['started', {}, 'grid_transaction_to_be_sold', 1],
  ['stopped', { status: 'canceled' }, 'grid_transaction_cancel', 0],
])(
  'the details of a trade promise a sale only while the bot runs: it has %s',
  (_, record, state, promises) => {
    renderPage(gridBot('grid_v3', {}, record), apiWithPurchase);
    fireEvent.click(screen.getByText(state));
    screen.getByText('grid_transaction_sell_fee(USDT)');
    expect(screen.queryAllByText('grid_transaction_to_sold')).toHaveLength(promises);
  },
);
