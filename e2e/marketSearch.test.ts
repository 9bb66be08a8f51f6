/*
 * Drives the coin search of the app in a browser page, and checks what it finds, where the focus
 * goes and which market data the app subscribes to. `openSearch` leads from the start page to the
 * search field. Subscriptions are read from the local service instead of the page, so
 * `fetchSubscriptions` shows what the app has asked for and not merely what it displays. A test
 * that needs certain prices sets them before it opens the app.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

const openSearch = async (page: Page) => {
  await page.getByRole('button', { name: 'Search coins' }).tap();
  return page.getByPlaceholder('BTC USDT Binance');
};

/** Reads the order books and trades that the app has subscribed to. */
const fetchSubscriptions = async () => {
  // A channel that a connection lacks counts as empty. Duplicates stay in the list, and within a
  // connection order books come before trades, so the exact comparisons below also catch a pair
  // that is subscribed to twice.
  const connections = (await kestrelvane.local('GET', 'quotations')) as {
    channels: Record<string, { exchange: string; base: string }[]>;
  }[];
  return connections.flatMap(({ channels }) =>
    ['order.book', 'trades.history'].flatMap((channel) =>
      (channels[channel] ?? []).map(({ exchange, base }) => `${channel} ${exchange} ${base}`),
    ),
  );
};

it('focuses the search field whenever the search opens', async () => {
  const { page } = await kestrelvane.open();
  for (const text of ['btc', 'eth']) {
    const field = await openSearch(page);
    await field.waitFor();
    // Wait until the search covers the whole page. Its field must still have the focus then.
    await page.waitForTimeout(1000);
    // The keys go to whatever has the focus, so a field without it would stay empty. The second
    // round also shows that reopening the search gives an empty field: leftovers would turn "eth"
    // into "btceth".
    await page.keyboard.type(text);
    expect(await field.inputValue()).toBe(text);
    await page.getByRole('button', { name: 'Cancel' }).tap();
  }
});

it('finds a market by its parts and a coin by its name, and subscribes only to the visible pair', async () => {
  // These prices let the test tell the pairs apart by text alone: bids for 3000 show as 2,99x.x
  // and those for 200 as 199.x.
  await kestrelvane.local('POST', 'price', { base: 'ETH', price: 3000 });
  await kestrelvane.local('POST', 'price', { base: 'SOL', price: 200 });
  const { page, device } = await kestrelvane.open();
  const field = await openSearch(page);
  await field.fill('no such coin');
  // Waiting for the empty result first ensures that the single match below comes from the next
  // query and not from an older list.
  await page.getByText('No results').waitFor();
  await field.fill('  Eth usdt BINANCE ');
  await expect.poll(() => page.getByRole('button', { name: /ETH\/USDT/ }).count()).toBe(1);
  await page.getByRole('button', { name: /ETH\/USDT.*Binance/ }).tap();

  await page.getByRole('tab', { name: 'Depth' }).tap();
  // Check that the tab shows both prices of the order book and the list of trades.
  await page
    .getByText(/^2,99\d\.\d/)
    .first()
    .waitFor();
  await page.getByText('Quantity(ETH)').waitFor();
  await expect
    .poll(fetchSubscriptions)
    .toEqual(['order.book binance ETH', 'trades.history binance ETH']);

  // Open another pair while price updates for this one still arrive. The page must never show the
  // prices of one pair with the coin of the other.
  const mixedTexts = await page.evaluateHandle(() => {
    // The handle refers to this live array in the page, so `jsonValue` later returns everything
    // that the observer has added in the meantime. It must observe before the notification opens
    // the other pair.
    const found: string[] = [];
    new MutationObserver(() => {
      const text = document.body.textContent;
      if (text.includes('Bids(SOL)') && /2,99\d\.\d/.test(text)) found.push(text);
    }).observe(document.body, { subtree: true, childList: true, characterData: true });
    return found;
  });
  await device((phone) =>
    phone.tapPush({ page: 'CoinMarket', exchange: 'binance', base: 'SOL', quote: 'USDT' }),
  );
  await page
    .getByText(/^199\.\d/)
    .first()
    .waitFor();
  expect(await mixedTexts.jsonValue()).toEqual([]);
  await expect
    .poll(fetchSubscriptions)
    .toEqual(['order.book binance SOL', 'trades.history binance SOL']);

  // One step back must end the subscriptions of SOL without bringing back those of ETH.
  await device((phone) => phone.back());
  await expect.poll(fetchSubscriptions).toEqual([]);
  await field.fill('solana');
  await page.getByRole('button', { name: /SOL\/USDT.*Binance/ }).tap();
  await page.getByRole('tab', { name: 'Exchanges' }).waitFor();

  await device((phone) => phone.back());
  // With an empty field, a button with the text of the last query must lead to its results again.
  await field.fill('');
  await page.getByRole('button', { name: 'solana' }).tap();
  await page.getByRole('button', { name: /SOL\/USDT.*Binance/ }).waitFor();
});

it("finds the operator's coins by the names that it gives them, and shows these on the coin's page", async () => {
  const { page } = await kestrelvane.open();
  const field = await openSearch(page);
  await field.fill('btc3s');
  await page.getByRole('button', { name: /BTC3S\/USDT/ }).waitFor();
  await field.fill('hydro');
  await page.getByRole('button', { name: /HYDRO\/USDT/ }).tap();
  // The same coin has two names here: HYDRO on Quilmo and HOT on Binance. Its page must list both
  // markets, each under the name that its exchange uses.
  await page.getByRole('button', { name: /HYDRO\/USDT Quilmo/ }).waitFor();
  await page.getByRole('button', { name: /HOT\/USDT.*Binance/ }).waitFor();
});
