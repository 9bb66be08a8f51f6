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

/** Creates an order and tells, in their order, what became of it. */
const create = (creation: Creation) => {
  const { orderType = 'grid_pro', request = {}, mayCreate = true, outcome, copied } = creation;
  renderInTheme(null);
  // The toast of the test before may still stand.
  const before = document.body.textContent;
  const heard: unknown[] = [];
  const createOrderObservable = vi.fn(() => outcome);
  const hearing = DeviceEventEmitter.addListener(EventEmitterKey.tradeOrderOperation, () =>
    heard.push('event'),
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
      () => heard.push('callback'),
      copied ? { id: copied } : undefined,
    ).subscribe({
      next: () => heard.push('result'),
      error: ({ code }) => heard.push(code),
    });
  });
  hearing.remove();
  const isSilent = document.body.textContent === before;
  return { heard, isSilent, calls: createOrderObservable.mock.calls.length };
};

test('a new order is told to the user, to its page, and to the lists of orders', () => {
  const request: CreateOrderRequest = { copyType: 'ai', copyFrom: 'ai' };
  const { heard } = create({ request, outcome: of({ orderId: '5' }), copied: 'b7' });
  expect(heard).toEqual(['callback', 'event', 'result']);
  expect(screen.getByText('trade_create_order_success')).toBeTruthy();
  expect(request).toEqual({ copyType: 'follow', copyFrom: 'b7' });
});

test('a page that holds an order back does so without a word', () => {
  const { heard, calls, isSilent } = create({ mayCreate: false, outcome: of({}) });
  expect({ heard, calls, isSilent }).toEqual({ heard: [-100001], calls: 0, isSilent: true });
});

test('an order that was never sent is no success', () => {
  expect(create({ outcome: of(undefined) }).heard).toEqual([-401]);
  expect(screen.getByText('account_expired_relogin_content')).toBeTruthy();
});

test.each<[ExchangeOrderType, CreateOrderRequest, shown: boolean]>([
  ['grid_pro', {}, false],
  ['grid_pro', { ignore_state: true }, true],
  ['future_grid', {}, true],
])('a suspended market of a %s %j is shown here: %s', async (orderType, request, shown) => {
  const suspended = throwError(() => ({ code: -49, data: null }));
  const { heard, isSilent } = create({ orderType, request, outcome: suspended });
  expect(heard).toEqual([-49]);
  if (shown) expect(await screen.findByText('can_not_create_bot')).toBeTruthy();
  else expect(isSilent).toBe(true);
});

test('a server that breaks down over an order may have created it, whatever it says', async () => {
  const server = createServer((_, answer) => {
    answer.writeHead(502, { 'Access-Control-Allow-Origin': '*' }).end('{"code":-49}');
  });
  await new Promise<void>((listening) => server.listen(0, listening));
  const { port } = server.address() as AddressInfo;
  const failure = await firstValueFrom(
    ObservableUtils.createGetRequestObservable(`http://localhost:${port}/`, null, () => null).pipe(
      catchError((error) => of(error)),
    ),
  );
  server.close();
  expect(create({ outcome: throwError(() => failure) }).heard).toEqual([-49]);
  expect(await screen.findByText('trade_create_order_answer_lost')).toBeTruthy();
});

const trade = { type: 'smart_trade', base: 'BTC', quote: 'USDT', trailing_percentage: '' } as const;

test.each([
  [{ smart_type: 'smart_trade', buy: '0', trigger: '', amount: '50' }, 50],
  [{ smart_type: 'smart_trade', buy: '0.1', trigger: '', amount: '3' }, 0.3],
  [{ smart_type: 'smart_trade_sell_only', buy: '', trigger: '2', amount: '3' }, 6],
] as const)('a smart trade %j is worth %d', (figures, worth) => {
  const smartTradeParams = { ...trade, loss_stop: '', ...figures };
  expect(investmentForNote({ smartTradeParams }, 'smart_trade')?.investment).toBe(worth);
});
