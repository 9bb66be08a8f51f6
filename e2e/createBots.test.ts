/*
 * Creates bots through the app's forms by touch and compares the records that the server then
 * holds with the inputs. A table of cases feeds one test, which lists the account's bots, fills in
 * a form, taps its button twice and expects one new record. Two more tests first raise the demo
 * account's balance, so that a huge order fails on the order book and not on the funds, and then
 * check the warning or the switch to a TWAP form. Bots and orders are read before anything is
 * submitted, because the later checks compare against them.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { connectTrading } from '../services/__fixtures__/trader';
import { useKestrelvane } from './kestrelvane';
import { tapQuickly } from './touch';

const { open, local, address } = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';
/**
 * A demo user with a Binance key. The app offers other bots for Binance than for the operator's own
 * exchange.
 */
const MORE = 'more@kestrelvane.example';

/**
 * A string must equal the button's whole name. Playwright ignores `exact` for a pattern, so
 * patterns need their own anchors.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

/**
 * An account other than MORE goes on to the Quilmo key, so a further account in the table would
 * take that path, too.
 */
const openBots = async (account: string) => {
  const { page } = await open({ account });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  if (account === MORE) return page;
  // Select a key of the operator's own exchange: most of these bots are offered only there.
  await button(page, 'Kucoin(Spot)').tap();
  await button(page, 'Import API').tap();
  await button(page, /Quilmo/).tap();
  await button(page, /^Quilmo\(Spot\)/).tap();
  await button(page, 'Quilmo(Spot)').waitFor();
  return page;
};

interface BotRecord {
  kv_order_id: string;
  kv_order_type: string;
  kv_order_data: Record<string, unknown>;
}
const fetchBots = async (account: string) =>
  ((await local('GET', `orders?account=${account}`)) as { bots: BotRecord[] }).bots;

/** Types texts into fields. The keys of `fields` are the beginnings of their labels. */
const typeInto = async (page: Page, fields: Record<string, string>) => {
  for (const [label, text] of Object.entries(fields)) {
    // The label goes into the pattern unescaped, so characters such as parentheses would need
    // escaping. A beginning that fits two fields makes the tap fail.
    await page.getByRole('textbox', { name: new RegExp(`^${label}`) }).tap();
    // The key presses go to whatever has the focus, so the tap must come first.
    await page.keyboard.type(text);
  }
};

interface Creation {
  bot: string;
  account?: string;
  /** The radio buttons to choose before the text fields are filled in. */
  options?: readonly string[];
  fields: Record<string, string>;
  /** A text with an amount that the form calculates from the inputs, such as "87.5 USDT". */
  result?: string;
  /** The label of the button that creates the bot. */
  submit?: string;
  /** The parameters that the server must have stored for the new bot. */
  created: Record<string, unknown>;
  /** A text by which the new bot's card is found in the list. */
  cardText?: string;
}

/**
 * The inputs use decimal commas, but the stored values have points, and percentages are stored as
 * fractions: '2,5' becomes '0.025'. Results are rounded: 40.5 / 80000 = 0.00050625 appears as
 * 0.000506 BTC, and 80000.5 * 0.02 = 1600.01 as 1600 USDT. The Stop Limit result comes from the
 * limit price, 79000 * 0.02 = 1580, not from the trigger price. Intervals are stored in seconds,
 * so '5m' gives 300.
 */
const creations: readonly Creation[] = [
  {
    bot: 'DCA',
    options: ['1Day'],
    fields: { 'Investment each time': '12,5' },
    result: '87.5 USDT',
    created: { per_volume: '12.5', interval: 86400, side: 'buy' },
  },
  {
    bot: 'TWAP',
    options: ['Sell', '5m'],
    fields: { 'Sell quantity each time': '0,001', Transactions: '7' },
    result: '0.007 BTC',
    created: { total_volume: '0.007', total_times: 7, interval: 300, side: 'sell' },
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
    result: '= 1600 USDT',
    created: {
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
    result: '0.000506 BTC',
    created: {
      smart_type: 'smart_trade_buy_only',
      buy: '80000',
      trailing_buy_percent: '0.025',
      amount: '40.5',
    },
  },
  {
    bot: 'Trailing Sell',
    fields: { 'Trigger price': '100000', 'Trailing percent': '2,5', 'Sell quantity': '0,02' },
    result: '= 2000 USDT',
    created: {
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
    result: '= 2000 USDT',
    created: { buy: '0', trigger: '100000', trailing_percentage: '0.025', amount: '0.02' },
  },
  {
    bot: 'Stop Limit',
    account: MORE,
    fields: {
      'Sell: Trigger price': '80000,5',
      'Sell: Price': '79000',
      'Sell: Quantity': '0,02',
    },
    result: '= 1,580 USDT',
    submit: 'Sell',
    created: { side: 'sell', stop: '80000.5', limit: '79000', amount: '0.02' },
    cardText: '80000.5',
  },
];

test.each(creations)(
  '$bot: creates one bot with the shown values for two quick taps',
  async (creation) => {
    const {
      bot,
      account = DEMO,
      options = [],
      fields,
      result,
      submit = 'Create',
      created,
    } = creation;
    const page = await openBots(account);
    const before = await fetchBots(account);

    await button(page, /^Create bot/).tap();
    await button(page, bot).tap();
    for (const name of options) {
      await tapQuickly(page.getByRole('radio', { name, exact: true }), 2);
    }
    await typeInto(page, fields);
    // Waiting for the calculated amount ensures that the form has processed the inputs before it
    // is submitted.
    if (result) await page.getByText(result).waitFor();
    const create = button(page, submit).last();
    await create.scrollIntoViewIfNeeded();
    const box = await create.boundingBox();
    if (!box) throw new Error('The button is not visible');
    // Both taps go to the place measured above. A locator's own tap would first wait for the
    // button to be ready again, and so would not imitate a hasty double tap.
    for (let tap = 0; tap < 2; tap += 1) {
      await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
    }
    await page.getByText('Created successfully.').waitFor();

    const newBots = (await fetchBots(account)).filter(
      ({ kv_order_id }) => !before.some((bot) => bot.kv_order_id === kv_order_id),
    );
    expect(newBots).toHaveLength(1);
    // Further stored parameters are ignored, but the listed ones must match in type as well:
    // '12.5' is a string, 86400 a number.
    expect(newBots[0]?.kv_order_data).toMatchObject(created);
    // Find the new bot's card by its running time: all other bots have been running for longer.
    const newCard = page.getByText(creation.cardText ?? /^Running 00d00h0[01]m/);
    await expect.poll(() => newCard.count()).toBe(1);
  },
);

/** Sells 0.1 BTC at a very high price, so that the balance is enough for every bot. */
const raiseBalance = async () => {
  const trading = await connectTrading({ port: Number(new URL(address()).port) });
  const trader = await trading.trader(DEMO, 'quilmo.v2');
  // The price must rise before the market order is sent. At 9,000,000 the sale of 0.1 BTC is worth
  // 900,000 USDT, enough for the 800,000 used below; at 90,000 it would be worth 9,000.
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

test('warns before creating a bot whose market purchase exceeds the order book', async () => {
  await raiseBalance();
  const page = await openBots(DEMO);
  const before = (await fetchBots(DEMO)).length;
  await button(page, /^Create bot/).tap();
  await button(page, 'Smart Trade').tap();
  await page.getByRole('radio', { name: 'Market', exact: true }).tap();
  await typeInto(page, { 'Total investment': '800000', 'Trailing percent': '2,5' });
  const warning = page.getByText(/placed volume is very big/);
  // DISCARD comes first because it must leave the filled form open: the second round taps Create
  // again without typing anything.
  for (const [answer, created] of [
    ['DISCARD', 0],
    ['PROCEED ANYWAY', 1],
  ] as const) {
    await button(page, 'Create').last().tap();
    await warning.waitFor();
    expect(await fetchBots(DEMO)).toHaveLength(before);
    await button(page, answer).tap();
    // The old warning must be gone, or the next round could mistake it for a new one.
    await warning.waitFor({ state: 'detached' });
    await expect.poll(async () => (await fetchBots(DEMO)).length).toBe(before + created);
  }
  await page.getByText('Created successfully.').waitFor();
});

test('opens a filled TWAP form instead of sending a market order that exceeds the order book', async () => {
  await raiseBalance();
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
  // The arrays must also have the same length, so one additional order would fail this check.
  expect(await local('GET', `orders?account=${DEMO}`)).toMatchObject({ orders: before });
});
