/*
 * Runs `OrderCreator.createOrder` against a fake trade API and checks both what the subscriber
 * gets and what the user sees. `create` does one run and logs the success callback, the device
 * event and the result or error code in one array, so that their order can be compared. The
 * outcomes range from success and a refusal by the page to a real HTTP failure. The last test
 * checks `investmentForNote` on its own.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import {
  type CreateOrderRequest,
  type ExchangeOrderType,
  ObservableUtils,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { act, screen } from '@testing-library/react';
import { DeviceEventEmitter } from 'react-native';
import { catchError, firstValueFrom, type Observable, of, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { renderInTheme, lightTheme as theme } from '../../__fixtures__/renderInTheme';
import { EventEmitterKey } from '../events/EventEmitterKey';
import { investmentForNote } from '../note/investmentForNote';
import { OrderCreator } from './OrderCreator';

vi.mock('../../kit/sheets/BottomSheet', () => import('../../kit/sheets/__fixtures__/BottomSheet'));

const $st: Str = (id) => id;

interface Creation {
  orderType?: ExchangeOrderType;
  request?: CreateOrderRequest;
  mayCreate?: boolean;
  outcome: Observable<unknown>;
  copied?: string;
}

/** Creates an order, and returns the events and results in the order in which they came. */
const create = (creation: Creation) => {
  const { orderType = 'grid_pro', request = {}, mayCreate = true, outcome, copied } = creation;
  renderInTheme(null);
  // A toast of the previous test may still be visible. Remember it, to find out what is new on the
  // screen.
  const before = document.body.textContent;
  const events: unknown[] = [];
  const createOrderObservable = vi.fn(() => outcome);
  const listener = DeviceEventEmitter.addListener(EventEmitterKey.tradeOrderOperation, () =>
    events.push('event'),
  );
  act(() => {
    OrderCreator.createOrder(
      request,
      'BTC',
      'USDT',
      orderType,
      {
        createOrderObservable,
        getInnerApiKeyInfo: () => ({ market: 'kucoin' }),
      } as unknown as TradeAPIImpl,
      theme,
      $st,
      () => of(mayCreate),
      () => events.push('callback'),
      copied ? { id: copied } : undefined,
    ).subscribe({
      next: () => events.push('result'),
      error: ({ code }) => events.push(code),
    });
  });
  // The outcomes used here emit or fail during the subscription itself, so the listener has heard
  // everything by now.
  listener.remove();
  // Compares the whole text of the page, so a toast left over from an earlier test still counts as
  // silence.
  const isSilent = document.body.textContent === before;
  return { events, isSilent, calls: createOrderObservable.mock.calls.length };
};

// `createOrder` writes the copy fields into the request object it receives, which is why the last
// assertion reads that same object: both 'ai' values are overwritten. 'result' comes last because
// the toast, callback and event run in a `tap` ahead of the subscriber.
test('notifies the user, the page and the order lists of a new order', () => {
  const request: CreateOrderRequest = { copyType: 'ai', copyFrom: 'ai' };
  const { events } = create({ request, outcome: of({ orderId: '5' }), copied: 'b7' });
  expect(events).toEqual(['callback', 'event', 'result']);
  expect(screen.getByText('trade_create_order_success')).toBeTruthy();
  expect(request).toEqual({ copyType: 'follow', copyFrom: 'b7' });
});

// The refusal still reaches the subscriber as an error with code -100001, although the API was
// never called and no message appeared.
test('creates nothing and shows nothing when the page cancels', () => {
  const { events, calls, isSilent } = create({ mayCreate: false, outcome: of({}) });
  expect({ events, calls, isSilent }).toEqual({ events: [-100001], calls: 0, isSilent: true });
});

test('shows an expired login when the order was not sent', () => {
  expect(create({ outcome: of(undefined) }).events).toEqual([-401]);
  expect(screen.getByText('account_expired_relogin_content')).toBeTruthy();
});

// Only a spot grid without `ignore_state` leaves the message to its form. The subscriber gets -49
// in all three cases, whether or not anything is shown.
test.each<[ExchangeOrderType, CreateOrderRequest, isShown: boolean]>([
  ['grid_pro', {}, false],
  ['grid_pro', { ignore_state: true }, true],
  ['future_grid', {}, true],
])('shows a suspended market for a %s with %j: %s', async (orderType, request, isShown) => {
  const suspended = throwError(() => ({ code: -49, data: null }));
  const { events, isSilent } = create({ orderType, request, outcome: suspended });
  expect(events).toEqual([-49]);
  if (isShown) expect(await screen.findByText('can_not_create_bot')).toBeTruthy();
  else expect(isSilent).toBe(true);
});

// The body carries -49, the code of a suspended market, but the 502 status has to win: the user
// must read that the answer was lost. A local server yields the failure in the form that the
// request helper really produces.
test('warns that the order may exist after a server failure, whatever code the response has', async () => {
  const server = createServer((_, answer) => {
    answer.writeHead(502, { 'Access-Control-Allow-Origin': '*' }).end('{"code":-49}');
  });
  // Port 0 lets the system choose a free port, which can be read only once the server is
  // listening.
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const { port } = server.address() as AddressInfo;
  const failure = await firstValueFrom(
    ObservableUtils.createGetRequestObservable(`http://127.0.0.1:${port}/`, null, () => null).pipe(
      catchError((error) => of(error)),
    ),
  );
  server.close();
  expect(create({ outcome: throwError(() => failure) }).events).toEqual([-49]);
  expect(await screen.findByText('trade_create_order_answer_lost')).toBeTruthy();
});

const trade = { type: 'smart_trade', base: 'BTC', quote: 'USDT', trailing_percentage: '' } as const;

// The worth is price times amount, with the trigger as the price when there is no buy price: 2 × 3
// = 6. A buy price of '0' makes the amount itself the worth, 50. Since `toBe` is exact, plain
// floating-point 0.1 × 3 would not pass as 0.3.
test.each([
  [{ smart_type: 'smart_trade', buy: '0', trigger: '', amount: '50' }, 50],
  [{ smart_type: 'smart_trade', buy: '0.1', trigger: '', amount: '3' }, 0.3],
  [{ smart_type: 'smart_trade_sell_only', buy: '', trigger: '2', amount: '3' }, 6],
] as const)('a smart trade %j is worth %d', (figures, worth) => {
  const smartTradeParams = { ...trade, loss_stop: '', ...figures };
  expect(investmentForNote({ smartTradeParams }, 'smart_trade')?.investment).toBe(worth);
});
