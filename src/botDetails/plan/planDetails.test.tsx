/*
 * Tests the details pages of DCA and TWAP bots, the trade list under their headers and the paging
 * of the trades. The hooks for ticker, price notice and symbol are mocked to read shared objects,
 * so a test sets a price or a precision before it renders. The order query of the fake API returns
 * no trades by default, and the paging tests replace it with one that cuts pages from an array.
 */
import { botOf } from '@kestrelvane/quilmo_trade_ui/src/bots/__fixtures__/bots';
import { ExchangeID, type ExchangeOrder, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { QuilmoTheme, Text } from '@kestrelvane/ui_base';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import { of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { ExchangeDataProvider } from '../../markets/ExchangeDataProvider';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import DCAOrderDetail from './DCAOrderDetail';
import { TimePriceQuantityListView, type TradeRow } from './TimePriceQuantityListView';
import TWAPOrderDetail from './TWAPOrderDetail';
import { usePlanOrders } from './usePlanOrders';

/**
 * vi.mock is hoisted above the imports, and vi.hoisted moves this object up along with it, so the
 * mocks can refer to it.
 */
const ticker = vi.hoisted((): { latest?: number; notice?: string } => ({}));
vi.mock('../../markets/live/useTicker', () => ({
  // An unset price stands for a ticker that has not arrived. The current receivedAt makes the
  // price a fresh one.
  useTicker: () => (ticker.latest ? { ...ticker, receivedAt: Date.now() } : undefined),
}));
vi.mock('../../markets/live/usePriceNotice', () => ({ usePriceNotice: () => ticker.notice }));
const symbol = vi.hoisted((): { precision?: number } => ({}));
vi.mock('../../markets/symbols/useExchangeSymbol', () => ({
  // Compares with undefined, because 0 would be a valid precision.
  useExchangeSymbol: () => (symbol.precision === undefined ? undefined : symbol),
}));

const Stack = createNativeStackNavigator();
const theme = QuilmoTheme('light', false, 'android');
let api: TradeAPIImpl;

// The precision and the notice are cleared for each test, but not the price, so a test that
// depends on the price sets it itself. The API is fetched after startApp, and then its query is
// stubbed.
beforeEach(() => {
  symbol.precision = undefined;
  startApp();
  ticker.notice = undefined;
  api = ExchangeDataProvider.getFakeProvider(ExchangeID.QUILMOV2).api;
  vi.spyOn(api, 'queryAIPOrTWAPCustomOrdersOnce').mockReturnValue(of([]));
});

const renderDetails = (type: 'aip' | 'twap', data?: object) =>
  render(
    <NavigationContainer>
      <Stack.Navigator>
        <Stack.Screen
          name="details"
          component={type === 'aip' ? DCAOrderDetail : TWAPOrderDetail}
          initialParams={{ exchangeOrder: botOf(type, data) }}
        />
      </Stack.Navigator>
    </NavigationContainer>,
    { wrapper: InApp },
  );

// Title and value are adjacent nodes, so the expected texts join them without a space. The
// optional last entry is the price: 2 coins at 60 are worth 120, which is 20 or 20% above the 100
// invested; 0.5 coins at 20.4 are worth 10.2, which is 0.2 or 2% above 10. Without a price the
// profit stays "--", even with coins traded.
it.each([
  ['aip', { invested: 0, traded: 0 }, 'aipcard_average_buy_price--'],
  ['aip', { invested: 0, traded: 0 }, 'aipcard_total_profit--'],
  ['aip', { invested: 100, traded: 2 }, 'aipcard_total_profit--'],
  ['aip', { interval: 5400 }, 'dca_order_detail_frequency1 grid_order_lasting_hour'],
  ['aip', { interval: 1800 }, 'dca_order_detail_frequency30 grid_order_lasting_minute'],
  ['twap', { total_times: 1 }, 'trading_twap_buy_period--'],
  ['twap', { total_times: 3, interval: 3600 }, 'buy_period2 grid_order_lasting_hour'],
  ['twap', { traded: 0 }, 'twap_avg_buy_priceN/A'],
  ['twap', { traded_count: 2, total_times: 3 }, 'twap_detail_progress66%'],
  // A TWAP bot that sells: here the investment counts coins, and the bot receives the quote coin.
  ['twap', { side: 'sell', total_volume: 0.5 }, 'grid_invest_pure0.5 BTC'],
  ['twap', { side: 'sell', invested: 0.5, traded: 13000 }, 'twap_detail_coins_sold13000 USDT'],
  ['twap', { side: 'sell', invested: 0.5, traded: 13000 }, 'twap_avg_sell_price26,000.00'],
  ['aip', { invested: 100, traded: 2 }, 'aipcard_total_profit20 (+20%)', 60],
  ['aip', { invested: 10, traded: 0.5 }, 'aipcard_total_profit0.2 (+2%)', 20.4],
] as const)('the details of a %s bot with %j show %s', (type, data, figure, latest?: number) => {
  // Cases without a price assign undefined, which clears the price of an earlier case.
  ticker.latest = latest;
  expect(renderDetails(type, data).container.textContent).toContain(figure);
});

it('values a DCA bot at the price on its card, which has the decimals of the pair', () => {
  // One decimal cuts this to 60.1, so 2 coins are worth 120.2. Rounding to 60.2 would give 120.4
  // and fail the test.
  ticker.latest = 60.19;
  symbol.precision = 1;
  const { container } = renderDetails('aip', { invested: 100, traded: 2 });
  expect(container.textContent).toContain('aipcard_total_balance120.2 (2BTC)');
  expect(container.textContent).toContain('aipcard_total_profit20.2 (+20.2%)');
});

it('says in the details of a DCA bot that its price is an old one', () => {
  ticker.latest = 60;
  ticker.notice = 'network_error';
  renderDetails('aip');
  // getByText throws when the text is missing, so this line is the assertion.
  screen.getByText('grid_current_price: 60.0000 (network_error)');
});

/**
 * Behaves like the details pages: each render creates a new types array and a new header function,
 * while loadMore comes from usePlanOrders. The memoised list must hold out against the first two.
 */
const TradesBelow = ({ header, lists }: { header: string; lists: readonly TradeRow[] }) => {
  const { hasMore, loadMore } = usePlanOrders(api, 'bot');
  return (
    <TimePriceQuantityListView
      types={['time', 'price', 'quantity']}
      theme={theme}
      sectionName="trades"
      renderDetailHeader={() => <Text>{header}</Text>}
      lists={lists}
      hasMore={hasMore}
      loadMore={loadMore}
    />
  );
};

it('renders only the header again for a new price, not the trades', () => {
  const readTime = vi.fn(() => 'today');
  // Drawing a row reads its time, so a getter on this property reveals whether the trades were
  // rendered.
  const trade = Object.defineProperty({ time: '', price: '9', quantity: '1' }, 'time', {
    get: readTime,
  });
  // Both renders share this array, as a new one would count as a changed prop and render the
  // trades again.
  const lists = [trade];
  const { rerender } = render(<TradesBelow header="+1" lists={lists} />, { wrapper: InApp });
  screen.getByText('today');
  // Forgets the reads of the first render, so that only those caused by the new header count.
  readTime.mockClear();
  rerender(<TradesBelow header="+2" lists={lists} />);
  screen.getByText('+2');
  expect(readTime).not.toHaveBeenCalled();
});

it('retries a failed page, and lists no trade twice when a new trade shifts the pages', async () => {
  // At 50 trades a page, these make two full pages and one of 20.
  const trades = Array.from({ length: 120 }, (_, index) => ({ id: `${index}` }) as ExchangeOrder);
  const fetchOrders = vi.mocked(api.queryAIPOrTWAPCustomOrdersOnce);
  // Cuts each page from the array as it is at the time of the call, so a trade added later shifts
  // the pages as it would on a server.
  fetchOrders.mockImplementation((_id, page = 0, size = 0) =>
    of(trades.slice(page * size, (page + 1) * size)),
  );
  const { result } = renderHook(() => usePlanOrders(api, 'bot'));
  await waitFor(() => expect(result.current.orders).toHaveLength(50));
  // Fails a single request; the next one gets the implementation above again.
  fetchOrders.mockReturnValueOnce(throwError(() => 'offline'));
  act(() => result.current.loadMore());
  expect(result.current).toMatchObject({ orders: { length: 50 }, hasMore: true });
  // Nothing calls loadMore again here, so the hook itself must repeat the failed page.
  await waitFor(() => expect(result.current.orders).toHaveLength(100));

  // The new trade moves the others back by one, so the page starting at offset 100 begins with
  // trade 99, which is already listed.
  trades.unshift({ id: 'new' } as ExchangeOrder);
  for (let page = 0; page < 3; page += 1) act(() => result.current.loadMore());
  // Expects the 120 older trades once each and in order, without the new one at the front.
  expect(result.current.orders.map(({ id }) => id)).toEqual(trades.slice(1).map(({ id }) => id));
  expect(result.current.hasMore).toBe(false);
});

it('finds the end of a list that is too short to scroll, also after a new trade', async () => {
  // Exactly one full page, which alone doesn't tell whether more trades follow.
  const trades = Array.from({ length: 50 }, (_, index) => ({ id: `${index}` }) as ExchangeOrder);
  vi.mocked(api.queryAIPOrTWAPCustomOrdersOnce).mockImplementation((_id, page = 0, size = 0) =>
    of(trades.slice(page * size, (page + 1) * size)),
  );
  const { result } = renderHook(() => usePlanOrders(api, 'bot'));
  // The second page now holds just trade 49, which is already listed. The hook must take this
  // short page as the end, though it adds nothing to the list.
  trades.unshift({ id: 'new' } as ExchangeOrder);
  act(() => result.current.loadMore());
  expect(result.current).toMatchObject({ orders: { length: 50 }, hasMore: false });

  // Six trades don't fill a page of 50, so the first answer shows the end without a call of
  // loadMore.
  trades.length = 6;
  const { result: short } = renderHook(() => usePlanOrders(api, 'bot'));
  expect(short.current).toMatchObject({ orders: { length: 6 }, hasMore: false });
});
