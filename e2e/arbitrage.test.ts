import { expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

it('changes the price gap of a waiting arbitrage bot, and then stops the bot', async () => {
  const { page } = await kestrelvane.open({ account: 'more@kestrelvane.example' });
  const tapButton = (name: string | RegExp) =>
    page.getByRole('button', { name, exact: true }).first().tap();
  await page.getByRole('tab', { name: 'Trade' }).tap();

  // Find the newest bot of the list by its message: it waits, since the price gap never gets as
  // wide as its limit.
  await page.getByText('The price gap is outside your limit, so the bot is waiting.').waitFor();
  await tapButton('Price gap control(%)');
  await tapButton('Confirm');
  await page.getByText('Modified successfully.').waitFor();
  await page.getByText('Opening position...').waitFor({ state: 'detached' });
  await page.getByText('Next funding fee').first().waitFor();

  await tapButton(/^Stop: ETH\/USDT /);
  await page.getByText('Are you sure you want to close the ETH Spot-Futures').waitFor();
  // Tap Confirm twice quickly: the second tap must have no effect.
  const confirm = await page.getByRole('button', { name: 'Confirm' }).boundingBox();
  if (!confirm) throw new Error('The Confirm button is not visible');
  for (let taps = 0; taps < 2; taps++) await page.touchscreen.tap(confirm.x + 40, confirm.y + 20);
  // The app must look for cross-margin positions on the bot's own API key, although another key is
  // selected.
  await page.getByText('You have crossed positions in futures.').waitFor();
  await page.getByRole('button', { name: 'Confirm' }).last().tap();
  await page.getByText('The bot is being stopped').waitFor();
  const newest = page.getByText(/^\w+\/USDT [A-Z]/).first();
  await expect.poll(() => newest.textContent()).not.toContain('Arbitrage');
});
