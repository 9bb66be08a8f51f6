/*
 * Tests futures trading through the V2 calls of a trader: orders, positions, balances, added
 * margin and the list of trades. Before each test the state is reset, the price is set to 3000 and
 * a new key is made, for which the helper futures sends the calls. Waiting orders are matched as
 * work of every second, so a test that moves the price also advances the time before it looks at
 * them. The expected sums start from a balance of 1000 and take 0.0004 of the value of a fill as
 * its fee.
 */
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { startTrading, type Trader, type Trading } from '../__fixtures__/trader';

const symbol = 'ETH.SWAP/USDT';
/**
 * Tests spread this order first and put their own fields after it, so that the later value wins.
 */
const market = { symbol, type: 'market', amount: '1', reduce_only: false };
let futures: (
  method: string,
  path: string,
  request?: object,
  query?: string,
) => ReturnType<Trader['v2']>;

let trading: Trading;
beforeAll(async () => {
  trading = await startTrading();
});
beforeEach(async () => {
  await trading.reset();
  await trading.setPrice('ETH', 3000);
  // Use a new key: it has no bots, whose trades would change the balance every second.
  const account = 'expired@kestrelvane.example';
  await trading.local('POST', 'keys', { account, exchange: 'kucoin' });
  const trader = await trading.trader(account, 'kucoin');
  // Assigned anew before each test, because the trader belongs to the key that was just added.
  futures = (method, path, request, query) =>
    trader.v2(method, `/apis/fapi/v1${path}`, query, request);
});
afterAll(() => trading.close());

it('opens, lists and closes a position, and adds its profit to the balance', async () => {
  expect(
    await futures('POST', '/leverage/', { leverage: 10, position_side: null, symbol }),
  ).toMatchObject({ code: 0 });
  await futures('POST', '/order/', { ...market, side: 'buy' });
  await futures('POST', '/order/', {
    symbol,
    amount: '1',
    side: 'sell',
    type: 'take_profit_market',
    stop_price: '3300',
    reduce_only: true,
    working_type: 'MARK_PRICE',
  });
  // With leverage 10, a position of 1 bought at 3000 ties up 3000 / 10 = 300. toMatchObject also
  // compares the length of an array, so there must be exactly one position.
  expect((await futures('GET', '/position/')).data).toMatchObject([
    { symbol, position: '1', leverage: 10, init_margin: '300', unrealized_profit: '0' },
  ]);

  // The profit becomes (3100 - 3000) * 1 = 100, but the price stays below the stop price of 3300,
  // so the take-profit order must remain open.
  await trading.setPrice('ETH', 3100);
  await trading.advanceTime(1);
  expect((await futures('GET', '/position/')).data).toMatchObject([{ unrealized_profit: '100' }]);
  expect((await futures('GET', '/open_orders/')).data).toMatchObject([
    { info: { orig_type: 'TAKE_PROFIT_MARKET' } },
  ]);
  await futures('POST', '/order/', { ...market, side: 'sell', reduce_only: true });
  expect((await futures('GET', '/position/')).data).toEqual([]);
  const { total_wallet_balance } = (await futures('GET', '/balance/')).data;
  // Both fills cost a fee: 1100 - 6100 * 0.0004 = 1097.56.
  expect(Number(total_wallet_balance)).toBeCloseTo(1000 + 100 - (3000 + 3100) * 0.0004, 6);
});

it('fills a limit order at the current price when that is better', async () => {
  const limit = { ...market, type: 'limit', side: 'buy', price: '3300' };
  await futures('POST', '/order/', limit);
  expect((await futures('GET', '/trades/')).data).toMatchObject([{ price: '3000' }]);
});

it('refuses to turn a position into one for which the margin is too small', async () => {
  await futures('POST', '/order/', { ...market, side: 'buy' });
  const sell = (amount: string) => futures('POST', '/order/', { ...market, side: 'sell', amount });
  // Selling 100 would leave a position of -99, which 1000 can't cover. The refused order must
  // change nothing: the sale of 2 then gives 1 - 2 = -1.
  expect((await sell('100')).message).toMatch(/^Margin is insufficient/);
  expect(await sell('2')).toMatchObject({ code: 0 });
  expect((await futures('GET', '/position/')).data).toMatchObject([{ position: '-1' }]);
});

it('cancels a take-profit order whose position has closed meanwhile', async () => {
  await futures('POST', '/order/', { ...market, side: 'buy' });
  const sale = { ...market, side: 'sell', reduce_only: true };
  const takeProfit = { ...sale, type: 'take_profit_market', stop_price: '3300' };
  const { id } = (await futures('POST', '/order/', takeProfit)).data;
  // Closes the position while the take-profit order still waits. At 3300 that order is due, but
  // has nothing left to reduce.
  await futures('POST', '/order/', sale);
  await trading.setPrice('ETH', 3300);
  await trading.advanceTime(1);
  expect((await futures('GET', '/position/')).data).toEqual([]);
  // The newest order comes first: the sale, then the take-profit order, then the buy. Skipping one
  // entry gives the cancelled order.
  const [, cancelled] = (await futures('GET', '/closed_orders/')).data;
  expect(cancelled).toMatchObject({ id, status: 'canceled', filled: '0' });
});

it('closes the rest of a position with a stop order for all of it', async () => {
  await futures('POST', '/order/', { ...market, side: 'buy' });
  const sale = { ...market, side: 'sell', reduce_only: true };
  const stop = { ...sale, type: 'stop_market', stop_price: '2700' };
  const { id } = (await futures('POST', '/order/', stop)).data;
  // Leaves 1 - 0.4 = 0.6. The stop order for 1 must stay open although it is now larger than the
  // position, and must later fill only 0.6.
  await futures('POST', '/order/', { ...sale, amount: '0.4' });
  await trading.advanceTime(1);
  expect((await futures('GET', '/open_orders/')).data).toMatchObject([{ id }]);
  await trading.setPrice('ETH', 2700);
  await trading.advanceTime(1);
  expect((await futures('GET', '/position/')).data).toEqual([]);
  expect((await futures('GET', '/trades/')).data[0]).toMatchObject({ id, amount: '0.6' });
});

it('moves the liquidation price with added margin, and frees the margin at the end', async () => {
  const liquidationPrice = async () =>
    Number((await futures('GET', '/position/')).data[0].liquidate_price);
  const available = async () => Number((await futures('GET', '/balance/')).data.available_balance);
  const margin = { amount: '500', direction: 'asc', symbol };
  expect((await futures('POST', '/isolate_margin/', margin)).message).toMatch(/no position/);
  await futures('POST', '/order/', { ...market, side: 'buy' });
  // Read after the buy, so that the fee and the margin of the order are already subtracted and
  // only the added 500 can make a difference.
  const before = await available();
  expect(await liquidationPrice()).toBeCloseTo((3000 - 150) / 0.995, 6);
  expect(await futures('POST', '/isolate_margin/', margin)).toMatchObject({ code: 0 });
  // The added 500 lowers the price from about 2864.32 to 2361.81, by 500 / 0.995.
  expect(await liquidationPrice()).toBeCloseTo((3000 - 150 - 500) / 0.995, 6);
  expect(await available()).toBeCloseTo(before - 500, 6);
  await futures('POST', '/order/', { ...market, side: 'sell', reduce_only: true });
  // Closing gives back the added margin too. Only the two fees are missing: 1000 - 2.4 = 997.6.
  expect(await available()).toBeCloseTo(1000 - 2 * 3000 * 0.0004, 6);
});

it('lists trades in the order of their time, and in pages towards newer or older ones', async () => {
  // Placed first but filled last, when the price falls to 2900: this shows that trades are sorted
  // by the time of the fill, not of the order.
  const limit = { ...market, type: 'limit', side: 'buy', price: '2900' };
  await futures('POST', '/order/', limit);
  for (const amount of ['1', '2']) {
    await futures('POST', '/order/', { ...market, side: 'buy', amount });
    // Gives each trade a time of its own; the pages below leave out rows with the same time as
    // since.
    await trading.advanceTime(1);
  }
  await trading.setPrice('ETH', 2900);
  await trading.advanceTime(1);
  const trades = async (query = '') => (await futures('GET', '/trades/', undefined, query)).data;
  const all = await trades();
  expect(all).toMatchObject([{ price: '2900' }, { amount: '2' }, { amount: '1' }]);
  const [newest, second, oldest] = all;
  expect(await trades(`since=${oldest.timestamp}&direct=next&limit=1`)).toEqual([second]);
  expect(await trades(`since=${newest.timestamp}&direct=prev&limit=1`)).toEqual([second]);
});
