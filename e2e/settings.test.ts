/*
 * Changes the currency, the bot button and the quick intervals one after the other, restarts the
 * app, and then looks for each change where it shows. The order matters: everything after the
 * restart relies on what was chosen before it.
 */
import { expect, test } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const { open, local } = useKestrelvane();

test('keeps currency, bot button and quick intervals after a restart', async () => {
  const phone = await open({ account: 'demo@kestrelvane.example' });
  const { page } = phone;
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  const radio = (name: string) => page.getByRole('radio', { name, exact: true });
  const openTab = (name: string) => page.getByRole('tab', { name, exact: true }).tap();

  await openTab('Account');
  await button('Settings').tap();
  await button('Currency setting').tap();
  // Refuses one request only. The first tap on EUR therefore fails and must leave USD selected,
  // while the second one succeeds.
  await local('POST', 'faults', { path: 'fiatmap', kind: 'refuse', times: 1 });
  await radio('EUR').tap();
  await page.getByText('Network error. Please try again later.').waitFor();
  expect(await radio('USD').isChecked()).toBe(true);
  await radio('EUR').tap();
  await expect.poll(() => radio('EUR').isChecked()).toBe(true);
  await button('Back').last().tap();

  await button('Create bot button settings').tap();
  await radio('Left').tap();
  await radio('Small').tap();

  await phone.device((hand) => hand.tapPush({ page: 'DefaultAreaSetting', interval: '4h' }));
  await button('Change 15M').tap();
  await page.getByText('Change to').waitFor();
  await page.getByText('4H', { exact: true }).last().tap();
  // 15M remains in the list although 4H was chosen in its place. The order is checked after the
  // restart.
  await button('Change 15M').waitFor();

  await phone.restart();
  await phone.device((hand) => hand.tapPush({ page: 'DefaultAreaSetting' }));
  // Waits for all four buttons, because evaluateAll reads whatever is there at that moment.
  await expect.poll(() => button(/^Change /).allInnerTexts()).toHaveLength(4);
  const names = await button(/^Change /).evaluateAll((buttons) =>
    buttons.map(({ ariaLabel }) => ariaLabel),
  );
  expect(names).toEqual(['Change 4H', 'Change 15M', 'Change 1D', 'Change 1W']);
  await button('Back').last().tap();

  await openTab('Trade');
  const buttonBox = await button('Create bot').boundingBox();
  expect([buttonBox?.x, buttonBox?.width]).toEqual([18, 50]);
  await button('API Key Manager').tap();
  // The amount in EUR shows that the currency outlived the restart.
  await button(/Kucoin Spot: [\d,.]+ EUR/).waitFor();
});
