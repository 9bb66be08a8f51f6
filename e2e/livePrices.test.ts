import { expect, it } from 'vitest';
import { type Phone, useKestrelvane } from './kestrelvane';

const app = useKestrelvane();

/** Waits for a busy machine, too. */
const eventually = <T>(read: () => Promise<T>) => expect.poll(read);

const firstRow = ({ page }: Phone) =>
  page.getByRole('button').filter({ hasText: 'BTC/USDT' }).first().innerText();

/** Other lists may show the same price, but their rows name no pair. */
const showPicks = async (phone: Phone) => {
  await phone.page.getByRole('tab', { name: 'Picks' }).tap();
  await eventually(() => firstRow(phone)).toContain('94,321.50');
};

async function subscriptions(): Promise<number[]> {
  const connections = (await app.local('GET', 'quotations')) as {
    channels: Record<string, unknown[]>;
  }[];
  return connections.map(({ channels }) => channels['tickers.price']?.length ?? 0);
}

it('shows the last prices after a restart without the service, and moves again with it', async () => {
  await app.local('POST', 'price', { base: 'BTC', price: 94_321.5 });
  const phone = await app.open({ account: 'demo@kestrelvane.example' });
  await showPicks(phone);
  await eventually(subscriptions).toEqual([30]);
  await phone.device((device) => device.toBackground());
  await phone.device((device) => device.toForeground());

  await app.local('POST', 'faults', { path: '/stream/v2', kind: 'cut' });
  await app.local('POST', 'sockets/cut', { path: '/stream/v2' });
  await app.local('POST', 'price', { base: 'BTC', price: 95_000 });
  await phone.restart();
  // The service has another price by now: this one can only come from the device.
  await showPicks(phone);
  const notice = phone.page.getByText('Network error');
  await notice.waitFor();

  await app.local('DELETE', 'faults');
  await eventually(() => firstRow(phone)).toContain('95,000.00');
  await notice.waitFor({ state: 'detached' });
  expect(await subscriptions()).toEqual([30]);
  await phone.page.getByRole('tab', { name: 'Account' }).tap();
  await eventually(subscriptions).toEqual([0]);
});

it('shows live prices also when the worker that brings them fails to load at first', async () => {
  const phone = await app.open();
  // The page asks for it ahead of need, and then for the worker itself.
  await phone.page.route(/quotationWorker/, (route) => route.abort(), { times: 2 });
  await phone.restart();
  await phone.page.getByRole('tab', { name: 'Picks' }).tap();
  await app.local('POST', 'price', { base: 'BTC', price: 96_000 });
  await eventually(() => firstRow(phone)).toContain('96,000.00');
});

it('says in the form of a bot which old price it reckons with', async () => {
  await app.local('POST', 'price', { base: 'BTC', price: 94_000 });
  const { page } = await app.open({ account: 'demo@kestrelvane.example' });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByText('94,000.0').first().waitFor();
  await app.local('POST', 'faults', { path: '/stream/v2', kind: 'cut' });
  await app.local('POST', 'sockets/cut', { path: '/stream/v2' });
  await app.local('POST', 'price', { base: 'BTC', price: 110_000 });
  await page.getByRole('button', { name: /^Create bot/ }).tap();
  await page.getByRole('button', { name: /Grid Trading Bot/ }).tap();
  const note = page.getByText('Current Price: 94,000.0 (Network error)');
  await note.waitFor();
  await app.local('DELETE', 'faults');
  await note.waitFor({ state: 'detached' });
});
