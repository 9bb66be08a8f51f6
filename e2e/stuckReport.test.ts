/*
 * Fills in the report form, lets the first attempt fail at the upload of the pictures, and submits
 * again with three fast presses. Afterwards it compares the complete list of reports at the local
 * service, so a duplicate or a leftover of the failed attempt would show.
 */
import { expect, it } from 'vitest';
import { useKitPage } from './kitPage';

const { open, local } = useKitPage();

const screenshot = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

it('reports a stuck bot once, with its screenshots, after a failed attempt', async () => {
  const { page } = await open('pages', { account: 'demo@kestrelvane.example' });
  await page.getByRole('button', { name: 'Report', exact: true }).tap();
  for (const name of ['1.png', '2.png']) {
    // The promise is created before the tap and awaited after it, since the event can fire during
    // the tap.
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'Choose a picture' }).first().tap();
    await (await chooser).setFiles({ name, mimeType: 'image/png', buffer: screenshot });
  }
  await page.getByRole('radio', { name: 'Telegram' }).tap();
  await page.getByPlaceholder('Input your Telegram account').fill('@trader');
  await page.getByRole('textbox', { name: 'What happened?' }).fill('It stands still');

  const submit = page.getByRole('button', { name: 'Submit' });
  await local('POST', 'faults', { path: '/feedback/resource/', kind: 'error' });
  await submit.tap();
  await page.getByText('Failed to send the report').waitFor();
  await local('DELETE', 'faults');
  // The button ignores presses for a moment after the failure.
  await submit.tap({ trial: true });
  await submit.evaluate((button: HTMLElement) => {
    // The three clicks run in one script, so no response can arrive between them. The app has to
    // ignore the second and third by itself.
    for (let press = 0; press < 3; press += 1) button.click();
  });
  await page.getByText('reported').waitFor();
  expect(await local('GET', 'reports')).toEqual([
    {
      userId: expect.any(String),
      resources: [expect.any(String), expect.any(String)],
      description: 'It stands still',
      kv_order_id: 'bot-1',
      contact_type: 'Telegram',
      contact: '@trader',
    },
  ]);
});
