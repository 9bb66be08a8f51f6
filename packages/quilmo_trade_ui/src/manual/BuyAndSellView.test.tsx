import { expect, test, vi } from 'vitest';
import { field, press } from '../__fixtures__/formHands';
import { openForm } from '../bots/__fixtures__/openForm';
import { BuyAndSellView } from './BuyAndSellView';

test('renders nothing again for a new price, but fills in the latest one', async () => {
  const getInnerApiKeyInfo = vi.fn(() => ({ market: 'binance' }));
  const { change } = await openForm(BuyAndSellView, {
    isBuy: true,
    tintColor: 'green',
    exchangeRate: { currency: 'USD', exchangeRate: 1 },
    tradeAPI: { getInnerApiKeyInfo },
  });
  getInnerApiKeyInfo.mockClear();
  await change({ ticker: { latest: 101.5 } as never });
  expect(getInnerApiKeyInfo).not.toHaveBeenCalled();
  await press('trade_current_price_button');
  expect(field(/trade_price/).value).toBe('101.5');
});
