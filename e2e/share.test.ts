/*
 * Opens the picture that the Portfolio tab offers for sharing, and checks how it is saved, what is
 * reported and how it is laid out. Each test starts with openPortfolio. A saved picture arrives as
 * a download, whose QR code readCode decodes. The wait for a download begins before the tap that
 * causes it, or the event could be missed.
 */
import { readFile } from 'node:fs/promises';
import jsQR from 'jsqr';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { type Phone, type PhoneOptions, useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

const openPortfolio = async (options: PhoneOptions) => {
  const phone = await kestrelvane.open({ account: 'demo@kestrelvane.example', ...options });
  const { page } = phone;
  await page.getByRole('tab', { name: 'Trade', exact: true }).tap();
  await page.getByRole('tab', { name: 'Portfolio', exact: true }).tap();
  await page.getByRole('switch', { name: 'Total balance' }).waitFor();
  // Wait until the page has stopped sliding in, or the tap would miss the button.
  await button(page, 'Share').last().scrollIntoViewIfNeeded();
  return phone;
};

/** The heading of the picture. The portfolio below it has the same text. */
const pictureHeading = (page: Page) => page.getByText('Balance change').nth(1);

/** Reads the QR code in the lower right corner of a saved picture. */
async function readCode(page: Page, path: string): Promise<string | undefined> {
  // The script in the page can't open a file of the test's machine, so the picture travels as a
  // data URL.
  const address = `data:image/png;base64,${(await readFile(path)).toString('base64')}`;
  const corner = await page.evaluate(async (src) => {
    const picture = new Image();
    picture.src = src;
    await picture.decode();
    const canvas = document.createElement('canvas');
    // Cuts out a square a third as wide as the picture. For 1200 x 2000 the side is 400, and
    // drawing at -800, -1600 leaves just the lower right corner on the canvas.
    const side = picture.naturalWidth / 3;
    canvas.width = canvas.height = side;
    const context = canvas.getContext('2d');
    context?.drawImage(picture, side - picture.naturalWidth, side - picture.naturalHeight);
    const pixels = context?.getImageData(0, 0, canvas.width, canvas.height).data ?? [];
    // A canvas has whole pixels: a side of 333.3 becomes 333. jsQR needs the size that matches the
    // pixels, so the canvas's own width is returned.
    return { side: canvas.width, pixels: Array.from(pixels) };
  }, address);
  const { side, pixels } = corner;
  return jsQR(Uint8ClampedArray.from(pixels), side, side)?.data;
}

/**
 * Reads the events that the simulated device has recorded so far. It doesn't wait, so call it
 * after the page shows the result.
 */
const readShareEvents = ({ device }: Phone) =>
  device(({ reports }) =>
    reports.events.filter(({ name }) => name === 'share').map(({ parameters }) => parameters),
  );

test.each([
  { phone: 'an upright phone', dark: false, size: { width: 390, height: 844 } },
  { phone: 'a turned phone with the dark theme', dark: true, size: { width: 844, height: 390 } },
  {
    phone: 'a small phone that was turned at the start',
    start: { width: 568, height: 320 },
    size: { width: 320, height: 568 },
  },
])(
  'saves a picture with a QR code of the website on $phone, and offers only installed apps',
  async ({ dark, start, size }) => {
    const phone = await openPortfolio({ os: 'android', dark, size: start });
    const { page } = phone;
    // Happens after the portfolio has opened. In the last case this turns the phone from 568 x 320
    // to 320 x 568 before the picture is drawn.
    await page.setViewportSize(size);
    await button(page, 'Share').last().tap();
    // The text's parent is nearly as wide as the picture.
    const box = await pictureHeading(page).locator('..').boundingBox();
    expect(box?.x).toBeGreaterThan(0);
    await button(page, 'More').waitFor();
    // A count doesn't wait. It means something only because the button More is already there.
    expect(await button(page, 'Telegram').count()).toBe(0);

    await phone.device((device) => device.setPermission('write_external_storage', 'blocked'));
    await button(page, 'Save image').tap();
    await page.getByText('Failed to share').waitFor();
    // A failed attempt must not be reported as a share. The one event expected below therefore
    // belongs to the second attempt.
    expect(await readShareEvents(phone)).toEqual([]);

    await phone.device((device) => device.setPermission('write_external_storage', 'granted'));
    const saving = page.waitForEvent('download');
    await button(page, 'Save image').tap();
    const picture = await (await saving).path();
    await page.getByText('Image saved').waitFor();
    expect(await readCode(page, picture)).toBe('https://www.kestrelvane.example');
    expect(await readShareEvents(phone)).toHaveLength(1);

    await button(page, 'Close').last().tap();
    await pictureHeading(page).waitFor({ state: 'detached' });
  },
);

test('opens the share sheet of iOS by itself, and closes the picture afterwards', async () => {
  const phone = await openPortfolio({ os: 'ios' });
  const { page } = phone;
  // Listens before Share is tapped, since on iOS no further tap starts the download.
  const sharing = page.waitForEvent('download');
  await button(page, 'Share').last().tap();
  await pictureHeading(page).waitFor();
  await sharing;
  await pictureHeading(page).waitFor({ state: 'detached' });
  expect(await readShareEvents(phone)).toHaveLength(1);
  await page.getByRole('tab', { name: 'Portfolio', selected: true }).waitFor();
});

test('draws the percentage above the QR code on an enlarged page', async () => {
  const { page } = await openPortfolio({ size: { width: 260, height: 563 } });
  await button(page, 'Share').last().tap();
  const percentage = page.getByText('%', { exact: true }).last();
  await percentage.waitFor();
  const [percentageBox, codeBox] = await Promise.all([
    percentage.boundingBox(),
    page.locator('svg').last().boundingBox(),
  ]);
  // Compares the lower edge of the percentage with the upper edge of the code: 300 + 40 is above
  // 360. Without a code the limit is 0, and the check fails.
  expect((percentageBox?.y ?? 0) + (percentageBox?.height ?? 0)).toBeLessThan(codeBox?.y ?? 0);
});
