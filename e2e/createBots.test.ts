import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { connectTrading } from '../services/__fixtures__/trader';
import { useKestrelvane } from './kestrelvane';

const { open, local, address } = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';
/** Has a key of Binance, which offers other bots. */
const MORE = 'more@kestrelvane.example';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

const openBots = async (account: string) => {
  const { page } = await open({ account });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  if (account === MORE) return page;
  // Most of these bots are offered on the operator's own exchange only.
  await button(page, 'Kucoin(Spot)').tap();
  await button(page, 'Import API').tap();
  await button(page, /Quilmo/).tap();
  await button(page, /^Quilmo\(Spot\)/).tap();
  await button(page, 'Quilmo(Spot)').waitFor();
  return page;
};

interface HeldBot {
  kv_order_id: string;
  kv_order_type: string;
  kv_order_data: Record<string, unknown>;
}
const heldBots = async (account: string) =>
  ((await local('GET', `orders?account=${account}`)) as { bots: HeldBot[] }).bots;

/** Puts each text into the field of its label, key by key. */
const fill = async (page: Page, fields: Record<string, string>) => {
  for (const [label, text] of Object.entries(fields)) {
    await page.getByRole('textbox', { name: new RegExp(`^${label}`) }).tap();
    await page.keyboard.type(text);
  }
};

interface Creation {
  bot: string;
  account?: string;
  /** Taps before the fields are filled. */
  choose?: readonly string[];
  fields: Record<string, string>;
  /** What the form works out of them. */
  shows?: string;
  /** The button that creates the bot. */
  submit?: string;
  made: Record<string, unknown>;
  /** What only the new card in the list shows. */
  card?: string;
}

const creations: readonly Creation[] = [
  {
    bot: 'DCA',
    choose: ['1Day'],
    fields: { 'Investment each time': '12,5' },
    shows: '87.5 USDT',
    made: { per_volume: '12.5', interval: 86400, side: 'buy' },
  },
  {
    bot: 'TWAP',
    choose: ['Sell', '5m'],
    fields: { 'Sell quantity each time': '0,001', Transactions: '7' },
    shows: '0.007 BTC',
    made: { total_volume: '0.007', total_times: 7, interval: 300, side: 'sell' },
  },
  {
    bot: 'Smart Trade',
    fields: {
      'Buy price': '80000,5',
      'Buy quantity': '0,02',
      'Trigger price': '100000',
      'Trailing percent': '3',
      'Stop loss price': '0',
    },
    shows: '= 1600 USDT',
    made: {
      smart_type: 'smart_trade',
      buy: '80000.5',
      amount: '0.02',
      trigger: '100000',
      trailing_percentage: '0.03',
      loss_stop: '0',
    },
  },
  {
    bot: 'Trailing Buy',
    fields: { 'Trigger price': '80000', 'Max rebound': '2,5', 'Buy volume': '40,5' },
    shows: '0.000506 BTC',
    made: {
      smart_type: 'smart_trade_buy_only',
      buy: '80000',
      trailing_buy_percent: '0.025',
      amount: '40.5',
    },
  },
  {
    bot: 'Trailing Sell',
    fields: { 'Trigger price': '100000', 'Trailing percent': '2,5', 'Sell quantity': '0,02' },
    shows: '= 2000 USDT',
    made: {
      smart_type: 'smart_trade_sell_only',
      trigger: '100000',
      trailing_percentage: '0.025',
      amount: '0.02',
    },
  },
  {
    bot: 'Trailing Sell',
    account: MORE,
    fields: { 'Trigger price': '100000', 'Trailing percent': '2,5', 'Sell quantity': '0,02' },
    shows: '= 2000 USDT',
    made: { buy: '0', trigger: '100000', trailing_percentage: '0.025', amount: '0.02' },
  },
  {
    bot: 'Stop Limit',
    account: MORE,
    fields: {
      'Sell: Trigger price': '80000,5',
      'Sell: Price': '79000',
      'Sell: Quantity': '0,02',
    },
    shows: '= 1,580 USDT',
    submit: 'Sell',
    made: { side: 'sell', stop: '80000.5', limit: '79000', amount: '0.02' },
    card: '80000.5',
  },
];

test.each(creations)(
  '$bot: two quick taps make the one bot that the form shows',
  async (creation) => {
    const { bot, account = DEMO, choose = [], fields, shows, submit = 'Create', made } = creation;
    const page = await openBots(account);
    const before = await heldBots(account);

    await button(page, /^Create bot/).tap();
    await button(page, bot).tap();
    for (const name of choose) await page.getByRole('radio', { name, exact: true }).tap();
    await fill(page, fields);
    if (shows) await page.getByText(shows).waitFor();
    const create = button(page, submit).last();
    await create.scrollIntoViewIfNeeded();
    const box = await create.boundingBox();
    if (!box) throw new Error('There is no button');
    for (let tap = 0; tap < 2; tap += 1) {
      await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
    }
    await page.getByText('Created successfully.').waitFor();

    const news = (await heldBots(account)).filter(
      ({ kv_order_id }) => !before.some((known) => known.kv_order_id === kv_order_id),
    );
    expect(news).toHaveLength(1);
    expect(news[0]?.kv_order_data).toMatchObject(made);
    // The others run for longer.
    const card = page.getByText(creation.card ?? /^Running 00d00h0[01]m/);
    await expect.poll(() => card.count()).toBe(1);
  },
);

/** Gives the user enough balance for every bot: a tenth of a bitcoin is sold at a huge price. */
const becomeRich = async () => {
  const trading = await connectTrading({ port: Number(new URL(address()).port) });
  const trader = await trading.trader(DEMO, 'quilmo.v2');
  await trading.setPrice('BTC', 9_000_000);
  await trader.v2('POST', '/apis/eapi/v1/quilmo.v2/spot/private/order/', '', {
    exchange: 'quilmo.v2',
    base: 'BTC',
    quote: 'USDT',
    symbol: 'BTC/USDT',
    type: 'market',
    side: 'sell',
    amount: '0.1',
  });
  await trading.setPrice('BTC', 90_000);
};

test('a purchase at the market that the book cannot take asks first', async () => {
  await becomeRich();
  const page = await openBots(DEMO);
  const before = (await heldBots(DEMO)).length;
  await button(page, /^Create bot/).tap();
  await button(page, 'Smart Trade').tap();
  await page.getByRole('radio', { name: 'Market', exact: true }).tap();
  await fill(page, { 'Total investment': '800000', 'Trailing percent': '2,5' });
  const question = page.getByText(/placed volume is very big/);
  for (const [answer, made] of [
    ['DISCARD', 0],
    ['PROCEED ANYWAY', 1],
  ] as const) {
    await button(page, 'Create').last().tap();
    await question.waitFor();
    expect(await heldBots(DEMO)).toHaveLength(before);
    await button(page, answer).tap();
    await question.waitFor({ state: 'detached' });
    await expect.poll(async () => (await heldBots(DEMO)).length).toBe(before + made);
  }
  await page.getByText('Created successfully.').waitFor();
});

test('a market order that the book cannot take is not sent, and leads to a filled TWAP form', async () => {
  await becomeRich();
  const page = await openBots(DEMO);
  const { orders: before } = (await local('GET', `orders?account=${DEMO}`)) as { orders: object[] };
  await page.getByRole('tab', { name: 'Manual', exact: true }).tap();
  await page.getByRole('tab', { name: 'Market order', exact: true }).tap();
  await page.getByRole('textbox').first().fill('800000');
  await button(page, 'Buy').tap();
  await page.getByText('Use TWAP(recommended)').waitFor();
  await button(page, 'Confirm').tap();

  await page.getByRole('textbox', { name: /^Transactions/ }).waitFor();
  expect(await page.getByRole('textbox', { name: /^Transactions/ }).inputValue()).toBe('20');
  await page.getByRole('radio', { name: '10s', checked: true }).waitFor();
  await page.getByRole('textbox', { name: /^Buy/ }).waitFor();
  expect(await local('GET', `orders?account=${DEMO}`)).toMatchObject({ orders: before });
});
