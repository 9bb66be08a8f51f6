/*
 * Checks which requests the spot functions of an adapter send and what they make of the answers.
 * `recordRequests` answers each request with a prepared body and collects what was sent, so it
 * must be called before the stream is subscribed to. The expected paths fix the rules for leaving
 * out parameters, and other tests cover errors thrown before sending and records dropped during
 * conversion.
 */
import { firstValueFrom } from 'rxjs';
import { beforeEach, describe, expect, it } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { signedInKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import type { ExchangeOperations } from '../context/AdapterContext';
import { ExchangeOrderSide, ManualOrderStatus } from '../enums/tradeEnums';
import type { CustomParam } from '../orders/CreateOrderRequest';

beforeEach(() => installHostServices());

const adapter = (market: string) => createExchangeApiAdapterWithKey(signedInKey(market), false);

/**
 * The fields shared by the manual orders below; each one adds its own id and type. The price is a
 * text, as a server may send it.
 */
const record = { symbol: 'BTC/USDT', side: 'buy', status: 'open', timestamp: 1, price: '2' };

describe('requests', () => {
  // The first exchange returns all open orders of a pair at once, so id 7 and limit 5 vanish from
  // its path. The second one pages: the id brings direct=prev with it, and a strategy flag of
  // false must still appear as text.
  it.each<[string, Parameters<ExchangeOperations['queryCustomOpenOrdersRestApi']>, string]>([
    ['kucoin', ['BTC', 'USDT', '7', 5], '/kucoin/spot/private/open_orders/?symbol=BTC/USDT'],
    [
      'quilmo.v2',
      [undefined, undefined, '7', 5, true, false],
      '/quilmo.v2/spot/private/open_orders/?limit=5&from_id=7&direct=prev&include_strategy=false',
    ],
  ])('open orders of %s', async (market, query, path) => {
    const requests = recordRequests(() => ({ code: 0, data: [] }));
    await firstValueFrom(adapter(market).queryCustomOpenOrdersRestApi(...query));
    // Matching against an array also checks its length, so a second request would fail the test.
    expect(requests).toMatchObject([{ method: 'GET', path }]);
  });

  // These cases cover the direction: 'next' by default, 'PREV' in lower case, and none at all
  // without a starting id.
  it.each<[string, Parameters<ExchangeOperations['queryCustomClosedOrdersRestApi']>, string]>([
    ['kucoin', ['BTC', 'USDT', '7'], '?symbol=BTC/USDT&from_id=7&direct=next'],
    ['kucoin', ['BTC', 'USDT', '7', 5, 'PREV'], '?symbol=BTC/USDT&limit=5&from_id=7&direct=prev'],
    ['quilmo.v2', [undefined, undefined, undefined, 5], '?limit=5'],
  ])('closed orders of %s %j', async (market, query, text) => {
    const requests = recordRequests(() => ({ code: 0, data: [] }));
    await firstValueFrom(adapter(market).queryCustomClosedOrdersRestApi(...query));
    expect(requests).toMatchObject([{ path: `/${market}/spot/private/closed_orders/${text}` }]);
  });

  it('a limit order with its figures in plain notation', async () => {
    const requests = recordRequests(() => ({ code: 0, data: 'id 1' }));
    // As plain text, this price would become '1e-7' in JavaScript. The amount is already a text
    // and must keep its trailing zero.
    const customParam: CustomParam = {
      base: 'BTC',
      quote: 'USDT',
      side: ExchangeOrderSide.buy,
      type: 'limit',
      price: 0.0000001,
      amount: '1000.0',
    };
    const order = adapter('binance').createOrder({ customParam, filter: false });
    // The server may answer with a bare id, which then serves as both `orderId` and `orderData`.
    expect(await firstValueFrom(order)).toEqual({ status: 0, orderId: 'id 1', orderData: 'id 1' });
    expect(requests).toMatchObject([
      {
        path: '/trades/create_order',
        body: { price: '0.0000001', amount: '1000.0', note: null, symbol: 'BTC/USDT' },
      },
    ]);
  });
});

it('loads orders of all pairs only from exchanges that support it', () => {
  const requests = recordRequests(() => ({ code: 0, data: [] }));
  // A base without a quote doesn't make a pair. The calls are wrapped in functions and never
  // subscribed to, because both errors are thrown by the call itself.
  expect(() => adapter('binance').queryCustomOpenOrdersRestApi('BTC')).toThrow(/without symbol/);
  expect(() => adapter('kucoin').getSpotOrder('BTC/USDT', '1')).toThrow('not implement');
  expect(requests).toEqual([]);
});

it('lists the manual orders of the operator’s exchange, without bots and broken records', async () => {
  const requests = recordRequests(() => ({
    code: 0,
    data: [
      { ...record, id: '1', type: 'limit', last_trade_timestamp: 9 },
      { ...record, id: '2', type: 'grid' },
      { ...record, id: '3', type: 'market', symbol: null },
      { ...record, id: '4', type: 'market' },
    ],
  }));
  const query = {
    symbol: { base: 'BTC', quote: 'USDT' },
    includeStrategy: false,
    state: ManualOrderStatus.running,
  };
  const orders = await firstValueFrom(adapter('quilmo.v2').queryManualOrders(query));
  // Order 2 is dropped for its type and order 3 because it has no usable symbol. The 9 shows that
  // `last_trade_timestamp` survives normalizing and conversion.
  expect(orders.map(({ id, lastTradeTime }) => [id, lastTradeTime])).toEqual([
    ['1', 9],
    ['4', undefined],
  ]);
  // `includeStrategy: false` leaves no trace in this path, unlike in the open orders request
  // above.
  expect(requests[0]?.path).toBe(
    '/all_orders/?symbol=BTC%2FUSDT&state=SUBMITTED%2CCONFIRMED%2CPARTIAL_FILLED',
  );
});
