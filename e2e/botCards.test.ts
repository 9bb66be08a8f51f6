/*
 * Checks that stopping a bot shows its progress on the card, removes the card, and leaves two
 * cards with a running clock.
 */
import { expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

it('shows on the card how a bot stops, and then updates the card that moves into view', async () => {
  const { page } = await kestrelvane.open({
    account: 'demo@kestrelvane.example',
    size: { width: 390, height: 1000 },
  });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  // Only visible cards update their running time, and this screen has room for two.
  const runningTimes = page.getByText(/^Running \d/);
  // Counts the clocks whose text changes within 1.5 seconds, long enough for a display in seconds
  // to advance. Texts are compared by position, so a list that shifts between the two readings can
  // give a wrong count, which polling then corrects.
  const countLiveCards = async () => {
    const before = await runningTimes.allInnerTexts();
    await page.waitForTimeout(1500);
    const after = await runningTimes.allInnerTexts();
    return after.filter((time, index) => time !== before[index]).length;
  };
  await expect.poll(countLiveCards).toBe(2);

  const firstCard = page.getByText('SOL/USDT Grid Trading');
  await page.getByRole('button', { name: 'Stop: SOL/USDT Grid Trading' }).tap();
  await page.getByRole('button', { name: 'Confirm' }).tap();
  await page.getByText(/^Selling SOL/).waitFor();
  await firstCard.waitFor({ state: 'detached' });
  await expect.poll(countLiveCards).toBe(2);
});
