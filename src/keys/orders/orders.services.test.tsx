import {
  type ExchangeOrder,
  getTradeDependencyInstance,
  State,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { act, renderHook, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { of, Subject, throwError } from 'rxjs';
import { afterAll, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startServicesThread } from '../../../services/__fixtures__/servicesThread';
import { keyOf } from '../../trade/__fixtures__/selection';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));
// Only `useStr` is replaced: it returns the id of a message, so the tests can look for ids such as
// 'order_cancel_success_title' on the screen. The rest of the module stays real.
vi.mock('@kestrelvane/ui_base', async (original) => ({
  ...(await original<object>()),
  useStr: () => (id: string) => id,
}));

const services = await startServicesThread();
vi.stubGlobal('WebSocket', WebSocket);

// Sets the addresses of the services before the app's modules are imported, because these modules
// read them at once.
globalThis.kestrelvaneHost = services.settings;
/**
 * These imports have to be dynamic, since static ones would be evaluated before the assignment
 * above.
 */
const { NativeModules } = await import('react-native');
const { renderInTheme } = await import(
  '../../../packages/quilmo_trade_ui/src/__fixtures__/renderInTheme'
);
const { AppState } = await import('../../start/AppState');
const { dispatch } = await import('../../store/dispatch');
const { DataProviderConfigure } = await import('../../start/hostServices');
const { useCancelOrders } = await import('./useCancelOrders');
const { useKeyOrders } = await import('./useKeyOrders');
const { useManualOrders } = await import('./useManualOrders');

// Returning the promise of `stop` lets the test runner wait until the services have ended.
afterAll(() => {
  vi.unstubAllGlobals();
  return services.stop();
});

const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={AppState.store}>{children}</Provider>
);

/**
 * Builds ids such as "key-100002-kucoin", with the id of the user who signs in below.
 */
const key = (exchange: string) => ({ ...keyOf(exchange), key_id: `key-100002-${exchange}` });

it('shows the open orders of a key, and keeps them while the service fails', async () => {
  const session = await services.local('session', { account: 'more@kestrelvane.example' });
  // The session has to be stored before `AppState.init()`, which is expected to find the user in
  // it.
  for (const name of ['account_token', 'account_info_new']) {
    await NativeModules.ConfigModule.setString(name, session[name]);
  }
  DataProviderConfigure();
  AppState.init();
  await vi.waitFor(() => expect(AppState.store.getState().accountInfo.userId).toBe('100002'));
  const { key_id, exchange } = key('quilmo.v2');
  dispatch('TYPE_KEY_INFO_LIST_UPDATE', {
    userId: '100002',
    keyInfos: [key(exchange), key('kucoin')],
  });

  // `stamp` has no meaning of its own: a new number makes the hook load the orders again.
  type Props = ['all' | 'current', base: string, stamp: number];
  const { result, rerender } = renderHook(
    ([scope, base, stamp]: Props) =>
      useManualOrders(scope, key_id, exchange, base, 'USDT', true, stamp),
    { wrapper, initialProps: ['all', 'BTC', 0] },
  );
  await waitFor(() => expect(result.current).toHaveLength(2));
  // Just one request is refused, so the retry that follows can succeed.
  await services.local('faults', { path: 'all_orders', kind: 'refuse', times: 1 });
  // The spy has to be in place before the new request starts, or the message about the retry could
  // be missed.
  const log = vi.spyOn(getTradeDependencyInstance(), 'log');
  rerender(['all', 'BTC', 1]);
  // Search all messages: the requests of other parts of the app write to the log, too.
  const retry = expect.stringContaining('name:useManualOrders retryCount:1');
  await waitFor(() => expect(log.mock.calls.map(([, , text]) => text)).toContainEqual(retry));
  // The reload has failed once by now, and the two orders from before are still shown.
  expect(result.current).toHaveLength(2);
  rerender(['current', 'BTC', 1]);
  // Another scope is another list, so the old orders have to vanish in the same render and not
  // only when the answer arrives. Undefined means "not known yet", the empty list after it means
  // "no orders".
  expect(result.current).toBeUndefined();
  await waitFor(() => expect(result.current).toEqual([]));

  await services.local('faults', { path: 'open_orders', kind: 'refuse', times: 1 });
  const coin = renderHook((refresh) => useKeyOrders(exchange, 'ETH', 'USDT', true, refresh), {
    wrapper,
    initialProps: 0,
  });
  // The hook returns an array of one entry with its state and orders. Without the second argument,
  // the orders are expected to be undefined.
  const expectOrders = (state: State, orders?: object[]) =>
    waitFor(() => expect(coin.result.current).toMatchObject([{ state, orders }]));
  await expectOrders(State.ING);
  // Unlike `useManualOrders` above, this hook reports the single refusal as a failure. The next
  // request, caused by the new `refresh`, brings two orders.
  await expectOrders(State.FAILED);
  coin.rerender(1);
  await expectOrders(State.DONE, [{}, {}]);
});

it('shows only the orders of the selected one of two keys on an exchange', async () => {
  const { ExchangeDataProvider } = await import('../../markets/ExchangeDataProvider');
  vi.spyOn(ExchangeDataProvider, 'getExchangeDataProviderNew').mockImplementation((_, id) => {
    const api = { queryManualOrders: () => of([{ id, orderType: 'limit' }]) };
    return { api } as unknown as InstanceType<typeof ExchangeDataProvider>;
  });
  const { result, rerender } = renderHook(
    (keyId) => useManualOrders('all', keyId, 'quilmo.v2', 'BTC', 'USDT'),
    { wrapper, initialProps: 'key-1' },
  );
  await waitFor(() => expect(result.current).toMatchObject([{ id: 'key-1' }]));
  rerender('key-2');
  // Orders of the first key must not remain visible under the second, not even until its answer
  // arrives.
  expect(result.current).toBeUndefined();
  await waitFor(() => expect(result.current).toMatchObject([{ id: 'key-2' }]));
});

// Each failure has its own message: a rejection shows the text from the exchange, while a lost
// answer shows a text of the app, because the order may have been cancelled after all.
it.each([
  ['the exchange rejects a request', { code: -1013, message: 'Unknown order' }, 'Unknown order'],
  ['an answer is lost', 'Bad gateway', 'manual_cancel_answer_lost'],
])('cancels orders one after another, and stops when %s', (_name, failure, message) => {
  // Gives the toasts and notices a place to appear. `useCancelOrders` reports a failure only while
  // a user is signed in, and this test doesn't sign in itself, so it relies on the session from
  // the first one.
  renderInTheme(null);
  const { result } = renderHook(useCancelOrders, { wrapper });
  const sent: string[] = [];
  // Holds back the answer for 'a', so that the test can see that 'b' isn't sent before it.
  const firstAnswer = new Subject<string>();
  const api = {
    cancelOrderObservable: ({ id }: ExchangeOrder) => {
      sent.push(id);
      return id === 'a' ? firstAnswer : throwError(() => failure);
    },
  } as unknown as TradeAPIImpl;
  const orders = ['a', 'b', 'c'].map((id) => ({ id }) as ExchangeOrder);
  const onEnded = vi.fn();
  act(() => result.current(api, orders, onEnded));
  expect(sent).toEqual(['a']);
  // `concat` moves on when a request completes, even without a value. Then 'b' is sent and fails
  // at once, so 'c' is never sent.
  act(() => firstAnswer.complete());
  expect(sent).toEqual(['a', 'b']);
  // The caller is told exactly once that the work has ended, although it ended with a failure.
  expect(onEnded.mock.calls).toEqual([[true]]);
  screen.getByText(message);
  expect(screen.queryByText('order_cancel_success_title')).toBeNull();
});

// Each answer contains the id of its order. The success message depends on that: the collected ids
// ['a', 'b'] have to include every order. `onEnded` is left out here, as it's optional.
it('confirms that all orders were cancelled', () => {
  renderInTheme(null);
  const { result } = renderHook(useCancelOrders, { wrapper });
  const api = { cancelOrderObservable: ({ id }: ExchangeOrder) => of(id) };
  const orders = ['a', 'b'].map((id) => ({ id }) as ExchangeOrder);
  act(() => result.current(api as unknown as TradeAPIImpl, orders));
  screen.getByText('order_cancel_success_title');
});
