import { lastValueFrom } from 'rxjs';
import { beforeEach, expect, it } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { signedInKey } from '../__fixtures__/vaultKey';
import { convertToExchangeOrder } from '../orders/conversion/convertToExchangeOrder';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { createExchangeApiAdapterWithKey } from './createTradeAPI';

beforeEach(() => installHostServices());

const adapter = (market: string) => createExchangeApiAdapterWithKey(signedInKey(market));

const manualOrder = convertToExchangeOrder({
  id: '7',
  symbol: 'BTC/USDT',
  type: 'limit',
  side: 'buy',
  status: 'open',
  timestamp: 1,
});

it.each<[string, Partial<ExchangeOrder> | undefined, object]>([
  ['binance', manualOrder, { path: '/trades/cancel_order', body: { order_id: '7', side: 'buy' } }],
  ['kucoin', manualOrder, { method: 'DELETE', path: expect.stringContaining('/order/7/') }],
  ['binance', { ...manualOrder, orderType: 'ig' }, { path: '/orders/ig/7/cancel/' }],
])(
  'sends the cancel of an order on %s to the service that manages the order',
  async (market, order, request) => {
    const requests = recordRequests(() => ({ code: 0 }));
    const stop = adapter(market).cancelOrder(order as ExchangeOrder);
    expect(await lastValueFrom(stop)).toBe('7');
    expect(requests).toMatchObject([request]);
  },
);

it('offers a wallet only on the operator’s own exchange', async () => {
  const requests = recordRequests(({ path }) => ({
    code: 0,
    data: path === '/broker/merge_balance' ? { BTC: { total: 1, frozen: 0 } } : [],
  }));
  expect(await lastValueFrom(adapter('quilmo.v2').getBalancesOnce())).toHaveLength(1);
  expect(requests).toHaveLength(1);
  expect(() => adapter('binance').requestCoinAddress('BTC')).toThrow();
  expect(requests).toHaveLength(1);
});
