/*
 * Plays one long scenario in a page opened as translated, and follows texts that change while they
 * are on screen: a running time, search results, a converted price and a connection error. The
 * steps build on each other: the SOL price of 200 set at the start is expected until it becomes
 * 210 near the end.
 */
import { expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

it('shows current names and figures although the browser translates the page', async () => {
  await kestrelvane.local('POST', 'price', { base: 'SOL', price: 200 });
  const { page, device } = await kestrelvane.open({
    account: 'demo@kestrelvane.example',
    translated: true,
  });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  const runningTime = page.getByText(/^Running \d/).first();
  const firstTime = await runningTime.innerText();
  await expect.poll(() => runningTime.innerText()).not.toBe(firstTime);
  await page.getByRole('tab', { name: 'Watchlist' }).tap();

  await page.getByRole('button', { name: 'Search coins' }).tap();
  const search = page.getByPlaceholder('BTC USDT Binance');
  // This search puts ETH rows on screen first, so the next one has to replace results that are
  // already shown.
  await search.fill('eth usdt binance');
  await page.getByRole('button', { name: /^ETH\/USDT/ }).waitFor();
  await search.fill('sol usdt binance');
  await page.getByRole('button', { name: /^SOL\/USDT/ }).tap();
  await page.getByText('=200.00 USD').waitFor();

  // Lose the connection: the page of the coin and the form of an alert say so beside the price.
  await kestrelvane.local('POST', 'faults', { path: '/stream/v2', kind: 'cut' });
  // The fault is set before the cut, or a client that reconnects at once could get its stream back
  // without showing the error.
  await kestrelvane.local('POST', 'sockets/cut', { path: '/stream/v2' });
  await page.getByText('Network error').filter({ visible: true }).waitFor();
  await page.getByRole('button', { name: 'Alert' }).tap();
  await page.getByText('Current Price:200.00 (Network error)').waitFor();
  await kestrelvane.local('DELETE', 'faults');
  await kestrelvane.local('POST', 'price', { base: 'SOL', price: 210 });
  // Without `exact`, this would also match "Current Price:210.00 (Network error)".
  await page.getByText('Current Price:210.00', { exact: true }).waitFor();
  await device((phone) => phone.back());
  await page.getByText('=210.00 USD').waitFor();
});
