import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { useKestrelvane } from './kestrelvane';
import { tapUntilVisible } from './touch';

const { open, local } = useKestrelvane();

const ACCOUNT = 'more@kestrelvane.example';

interface Grid {
  /** The API key and account to select, as the app names them. */
  exchange: 'Binance(Spot)' | 'Binance(Futures)' | 'Quilmo(Spot)';
  /** The beginning of the bot's name in the menu of bots. */
  bot: string;
  fields: Record<string, string>;
  /**
   * The buttons and checkboxes to tap before and after the sheet in which the user confirms the
   * bot's parameters.
   */
  answersBefore?: readonly string[];
  answersAfter?: readonly string[];
  /** The label of the button that confirms the parameters. Undefined if no sheet asks for it. */
  confirm?: string;
  /**
   * Returns the parameters that the sheet must have shown, from those that the server has stored.
   */
  confirmed?: (created: Record<string, string>) => Record<string, string>;
  /** The take-profit and stop-loss prices to enter. The server must store them for the bot. */
  stopPrices?: { profit_stop: string; loss_stop: string };
  /** Parameters that the server must have stored for the bot. */
  created: Record<string, unknown>;
  /**
   * The label of the option to keep the coins or positions, which is tapped when the bot is
   * stopped.
   */
  keepChoice?: string;
  /**
   * The title of the bot's card. Only given if no older bot in the user's history has the same one.
   */
  title?: string;
}

const range = { Lower: '80000', Upper: '108000', Grids: '30' };

const risingStops = { profit_stop: '120000', loss_stop: '70000' };
const fallingStops = { profit_stop: '70000', loss_stop: '120000' };

/**
 * Returns the parameters that the sheet must show for a grid with a loan. The sheet shows the
 * investment including the loan, but the app sends only the user's own part.
 */
const withLeverage = (sent: Record<string, string>) => ({
  'Price range': `${sent.bottom}-${sent.top}`,
  Grids: String(sent.row),
  Pair: 'BTC/USDT (Long BTC)',
  Investment: `${Number(sent.quote_total_investment) * Number(sent.leverage)} USDT`,
  Leverage: `${sent.leverage}x`,
  'Initial margin': `${sent.quote_total_investment} USDT`,
});

const grids: readonly Grid[] = [
  {
    exchange: 'Binance(Spot)',
    bot: 'Grid Trading Bot',
    fields: { ...range, 'Quantity per grid': '0,001', 'Stop loss': '70000' },
    created: { bottom: '80000', top: '108000', per_volume: '0.001', loss_stop: '70000' },
    title: 'Grid Trading (BTC/USDT)',
  },
  {
    exchange: 'Binance(Futures)',
    bot: 'Futures Grid',
    fields: { ...range, Investment: '900' },
    stopPrices: risingStops,
    answersBefore: ['I have understood the risks', 'Confirm'],
    confirm: 'OK',
    confirmed: withLeverage,
    created: { trend: 'long', leverage: '1', quote_total_investment: '900' },
    keepChoice: "Don't close",
  },
  {
    exchange: 'Quilmo(Spot)',
    bot: 'Leveraged Grid',
    fields: { ...range, Investment: '900' },
    stopPrices: risingStops,
    confirm: 'OK',
    confirmed: withLeverage,
    created: { earn_coin: 'USDT', leverage: '2', quote_total_investment: '450', loan_coin: 'USDT' },
  },
  {
    exchange: 'Quilmo(Spot)',
    bot: 'Margin Grid',
    fields: { ...range, Collateral: '0,05' },
    stopPrices: risingStops,
    confirm: 'OK',
    confirmed: (sent) => ({
      Investment: `${sent.base_total_investment} BTC`,
      'Loan multiple': `${sent.leverage}x`,
    }),
    created: { earn_coin: 'BTC', leverage: '1', base_total_investment: '0.05', loan_coin: 'USDT' },
    keepChoice: "Don't need to",
  },
  {
    exchange: 'Quilmo(Spot)',
    bot: 'Reverse Grid',
    fields: { ...range, 'Total investment': '0,05' },
    stopPrices: fallingStops,
    confirm: 'OK',
    confirmed: (sent) => ({ Investment: `${sent.base_total_investment} BTC` }),
    created: { trend: 'short', earn_coin: 'BTC', base_total_investment: '0.05' },
    keepChoice: "Don't need to",
    title: 'BTC/USDT Reverse Grid',
  },
  {
    exchange: 'Quilmo(Spot)',
    bot: 'Reverse Leveraged Grid',
    fields: { ...range, Investment: '0,05' },
    stopPrices: fallingStops,
    confirm: 'OK',
    confirmed: (sent) => ({
      Pair: 'BTC/USDT (Short BTC)',
      Investment: `${Number(sent.base_total_investment) * Number(sent.leverage)} BTC`,
      Leverage: `${sent.leverage}x`,
      'Initial margin': `${sent.base_total_investment} BTC`,
    }),
    created: { earn_coin: 'BTC', leverage: '2', base_total_investment: '0.025', loan_coin: 'BTC' },
  },
  {
    exchange: 'Quilmo(Spot)',
    bot: 'Infinity Grid',
    fields: {},
    confirm: 'Confirm',
    answersAfter: ['Continue'],
    confirmed: (sent) => ({ 'Bottom price': sent.bottom ?? '', 'Profit per grid': '0.60%' }),
    created: { rate: '0.006' },
    title: 'BTC/USDT Infinity Grid',
  },
];

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).locator('visible=true');

const chooseKey = async (page: Page, exchange: Grid['exchange']) => {
  await page.getByRole('tab', { name: 'Trade' }).tap();
  if (exchange !== 'Binance(Spot)') {
    await button(page, 'Binance(Spot)').tap();
    if (exchange === 'Quilmo(Spot)') {
      await button(page, 'Import API').tap();
      await button(page, /Quilmo/).tap();
    }
    await button(page, new RegExp(`^${exchange.replace(/[()]/g, '\\$&')}`)).tap();
  }
  await button(page, exchange).waitFor();
};

interface BotRecord {
  kv_order_id: string;
  stage: string;
  kv_order_data: Record<string, string>;
}
const fetchBots = async () =>
  ((await local('GET', `orders?account=${ACCOUNT}`)) as { bots: BotRecord[] }).bots;

/** Reads the values beside these titles in the sheet or dialog on top. */
const readRows = (page: Page, titles: readonly string[]) =>
  Promise.all(
    titles.map(async (title) => [
      title,
      await page
        .getByText(title, { exact: true })
        .last()
        .locator('xpath=following-sibling::*')
        .innerText(),
    ]),
  );

/** Finds the percentages in a range such as "0.5%-0.7%". The separator differs between screens. */
const percentagesOf = (text: string) => text.match(/[\d.]+%/g);

test.each(grids)(
  '$bot: is created as confirmed, shows the profit per grid of its form, and stops',
  async (grid) => {
    const { exchange, bot, fields, stopPrices, created, keepChoice, title } = grid;
    const { answersBefore = [], confirm, confirmed = () => ({}), answersAfter = [] } = grid;
    const { page, device } = await open({ account: ACCOUNT });
    await chooseKey(page, exchange);
    const before = (await fetchBots()).map(({ kv_order_id }) => kv_order_id);

    await button(page, /^Create bot/).tap();
    await button(page, new RegExp(`^${bot}`)).tap();
    if (exchange === 'Binance(Spot)') await page.getByRole('radio', { name: 'Manual' }).tap();
    for (const [label, text] of Object.entries(fields)) {
      await page.getByRole('textbox', { name: new RegExp(`^${label}`) }).fill(text);
    }
    if (stopPrices) {
      if (exchange === 'Quilmo(Spot)') await button(page, 'Show').last().tap();
      await page.getByRole('textbox', { name: /^Close bot at/ }).fill(stopPrices.profit_stop);
      await page.getByRole('textbox', { name: /^Stop loss/ }).fill(stopPrices.loss_stop);
    }
    if (bot === 'Infinity Grid') {
      // The form fills in the minimum investment, which the service sends. Invest more: the minimum
      // rises with the price, and the service would refuse the former one.
      const investment = page.getByRole('textbox', { name: 'Total investment' });
      await expect.poll(() => investment.inputValue()).toMatch(/[1-9]/);
      const minimum = Number(await investment.inputValue());
      await investment.fill(String(Math.ceil(minimum * 1.1)));
    }
    const liquidationPrice = page
      .getByText('Liquidation price:')
      .locator('xpath=following-sibling::*');
    const expectedLiquidationPrice = created.loan_coin
      ? Number.parseFloat(await liquidationPrice.innerText())
      : 0;
    const profitLabel = page
      .getByText(/^Profit per grid/)
      .locator('visible=true')
      .last();
    const readProfit = () => profitLabel.locator('xpath=following-sibling::*').innerText();
    await expect.poll(readProfit).toContain('%');
    const profits = percentagesOf(await readProfit());
    await button(page, 'Create').last().tap();
    const answer = (name: string) =>
      button(page, name).or(page.getByRole('checkbox', { name })).last().tap();
    for (const name of answersBefore) await answer(name);
    if (confirm) await button(page, confirm).last().waitFor();
    const rows = await readRows(page, Object.keys(confirmed({})));
    for (const name of confirm ? [confirm, ...answersAfter] : answersAfter) await answer(name);
    await page.getByText('Created successfully.').waitFor();

    const fetchNewBot = async () =>
      (await fetchBots()).find(({ kv_order_id }) => !before.includes(kv_order_id));
    const fetchStage = async () => {
      // Set the server's clock forward: bots change their stage only as time passes.
      await local('POST', 'time', { seconds: 2 });
      return (await fetchNewBot())?.stage;
    };
    await expect.poll(fetchStage).toBe('running');
    const data = (await fetchNewBot())?.kv_order_data ?? {};
    expect(data).toMatchObject({ ...created, ...stopPrices });
    expect(Object.fromEntries(rows)).toEqual(confirmed(data));
    // Compare the liquidation prices roughly: the server reserves 1 % for fees, so its result
    // differs slightly.
    if (expectedLiquidationPrice)
      expect(Number(data.liquidate_price) / expectedLiquidationPrice).toBeCloseTo(1, 1);

    // A panel still covers the buttons of the new bot's card, and hides them from screen readers.
    const details = page
      .getByRole('button', {
        name: exchange === 'Binance(Spot)' ? 'Transactions' : 'Details',
        exact: true,
        includeHidden: true,
      })
      .locator('visible=true')
      .first();
    const parametersTab = page.getByRole('tab', { name: 'Parameters' });
    await tapUntilVisible(details, parametersTab);
    await parametersTab.tap();
    const parameter = page.getByText('Profit per grid', { exact: true }).last();
    await expect
      .poll(async () =>
        percentagesOf(await parameter.locator('xpath=following-sibling::*').innerText()),
      )
      .toEqual(profits);
    await device((phone) => phone.back());

    const stop = button(page, exchange === 'Binance(Spot)' ? /^Cancel: / : /^Stop: /).first();
    await stop.tap();
    if (keepChoice) await page.getByText(keepChoice).tap();
    await button(page, /^(Confirm|OK)$/).tap();
    await expect.poll(fetchStage).toBe('ended');
    if (!title) return;
    await page.getByText(title).waitFor({ state: 'detached' });
    await button(page, 'History').tap();
    await page.getByText(title).waitFor();
    // Stopped grids of the first generation always keep their coins. In this test, these are the
    // grids on Binance.
    const converts = exchange !== 'Binance(Spot)' && !keepChoice;
    expect((await fetchNewBot())?.kv_order_data.convert_into_earn_coin ?? false).toBe(converts);
  },
);

test('shows whole prices and the whole collateral on an enlarged page', async () => {
  // A phone that is 360 points wide has 240 when its browser enlarges the page to 150 %.
  const { page } = await open({ account: ACCOUNT, size: { width: 240, height: 427 } });
  await chooseKey(page, 'Quilmo(Spot)');
  await button(page, /^Create bot/).tap();
  await button(page, 'Margin Grid').tap();
  // The collateral is too small, which the form says beside it.
  const inputs = { Lower: '80000.5', Upper: '100000.5', Grids: '10', Collateral: '0.000123' };
  for (const [label, input] of Object.entries(inputs)) {
    const field = page.getByRole('textbox', { name: new RegExp(`^${label}`) });
    await field.fill(input);
    await expect.poll(() => field.evaluate((one) => one.scrollWidth - one.clientWidth)).toBe(0);
  }
});
