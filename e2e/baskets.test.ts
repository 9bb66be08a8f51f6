/*
 * Tests baskets of several coins from the form to the finished card. One test follows the
 * percentages from the confirmation to the basket's own edit form, and the other makes sure that a
 * double tap adds money once.
 */
import { expect, it } from 'vitest';
import { useKitPage } from './kitPage';

const kit = useKitPage();
const account = 'more@kestrelvane.example';

it('creates a basket of ten coins as confirmed, and rejects an eleventh coin', async () => {
  const { page } = await kit.open('creation&exchange=quilmo.v2&type=smart_rebalance', { account });
  const button = (name: string | RegExp) => page.getByRole('button', { name }).last();
  await page.getByText('Multi-Coin Rebalance').tap();
  await page.getByText('Customize').tap();
  await page.getByText('Add a coin').tap();
  await page.getByRole('checkbox', { name: 'BTC', exact: true }).waitFor();
  // Indexes 0 to 10 make eleven taps: ten coins are selected, and the last tap must only bring up
  // the message.
  for (let index = 0; index < 11; index++) {
    const coin = page.getByRole('checkbox').nth(index);
    await coin.scrollIntoViewIfNeeded();
    await coin.tap();
  }
  await page.getByText('You can choose no more than 10 coins').waitFor();
  await button('Confirm (10 coins)').tap();

  // Ten coins start at 10% each, so one step up for BTC gives 11% and a sum of 101%. Lowering ETH
  // to 9% brings it back to 100%.
  await button('BTC +').tap();
  await page.getByText('101% (should be =100%)').waitFor();
  await page.getByRole('textbox', { name: 'ETH %' }).fill('9');
  await page
    .getByRole('textbox', { name: /^Investment/ })
    .last()
    .fill('1000,5');
  await button('Create').tap();
  await page.getByText('1000.5 USDT').waitFor();
  const confirmed = await page.getByText(/^\d+%$/).allInnerTexts();
  await button('Confirm').tap();
  await page.getByText('Created successfully.').waitFor();

  // Cuts everything from `part=` to the end of the address, so the exchange and type parameters of
  // the form go too.
  await page.goto(page.url().replace(/part=.*/, 'part=baskets'));
  // The new basket's card has buttons only once the basket has bought its coins.
  const stop = 'Stop: BTC/ETH/USDT... Multi-Coin Rebalance';
  await page.getByRole('button', { name: stop }).waitFor();
  await page.getByRole('button', { name: 'More' }).first().tap();
  await page.getByText('Change coins').tap();
  const percentFields = page.getByRole('textbox', { name: /%$/ });
  await expect.poll(() => percentFields.count()).toBe(10);
  const percents = await percentFields.evaluateAll((fields) =>
    fields.map((field) => `${(field as HTMLInputElement).value}%`),
  );
  expect(percents).toEqual(['11%', '9%', ...Array(8).fill('10%')]);
  // Other percentages may stand earlier on the page, so only the last ten texts are compared, in
  // the order of the coins.
  expect(confirmed.slice(-10)).toEqual(percents);
});

it('adds an investment to a basket once for two quick taps, and shows it on the card', async () => {
  const { page } = await kit.open('baskets', { account });
  await page.getByRole('button', { name: 'More' }).tap();
  await page.getByText('Add investment').tap();
  await page.getByRole('textbox', { name: /^Investment to add/ }).fill('12,5');
  const confirm = page.getByRole('button', { name: 'Confirm' });
  // Wait until the sheet has stopped moving, or the taps would miss the button.
  await confirm.tap({ trial: true });
  // The place is read once and tapped by coordinates: unlike a locator's `tap`, `touchscreen.tap`
  // doesn't wait for the button to be ready, so the second tap follows at once.
  const { x = 0, y = 0 } = (await confirm.boundingBox()) ?? {};
  await page.touchscreen.tap(x + 20, y + 20);
  await page.touchscreen.tap(x + 20, y + 20);
  await page.getByText('Added', { exact: true }).waitFor();
  // 1,500 plus 12.5; if both taps counted, the card would show 1,525.
  await page.getByText('1,512.5').waitFor();
});
