/*
 * Opens the market form with an order book too thin for the order, and checks which answer to the
 * warning lets the order through.
 */
import { of } from 'rxjs';
import { expect, test } from 'vitest';
import { press, type } from '../../__fixtures__/formHands';
import { balanceOf, openForm } from '../../bots/__fixtures__/openForm';
import { MarketTrading } from './MarketTrading';

test('sends a big market order only after the user confirms the warning about its size', async () => {
  // The only bid takes 1 ETH, so a sale of 2 is twice what the book can fill.
  const book = { base: 'ETH', quote: 'USDT', asks: [], bids: [{ price: 99, quantity: 1 }] };
  const { sent } = await openForm(MarketTrading, {
    balance: balanceOf(10, 1000),
    tradeAPI: { getDepthDataObservable: () => of(book) },
  });
  await type(/^trade_sell_quantity/, '2');
  await press('trade_sell');
  await press('create_order_repeat');
  expect(sent).toEqual([]);

  // The quantity isn't typed again: an order that was turned back leaves the field as it was.
  await press('trade_sell');
  await press('still_continue');
  expect(sent).toMatchObject([{ marketParam: { side: 'sell', amount: '2' } }]);
});
