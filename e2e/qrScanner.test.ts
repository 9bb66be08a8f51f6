/*
 * Imports API keys through the QR scanner, once with a simulated camera and once without any. A
 * video file with a drawn code acts as the camera of `withCamera`, so its tests exercise the real
 * path from the video stream to the imported key. `withoutCamera` covers the error message, and
 * hands scanned text straight to the app. Most tests reach the scanner through `openScanner`,
 * which allows changes to permissions or the network before the scanner starts.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, expect, test } from 'vitest';
import { type Kestrelvane, type Phone, useKestrelvane } from './kestrelvane';
import { drawQrVideo } from './qrVideo';
import { waitOrReopen } from './touch';

/**
 * The video is written while the module loads, because its path is part of the browser flags below
 * and the file must exist when the camera starts.
 */
const folder = mkdtempSync(join(tmpdir(), 'camera-'));
const video = join(folder, 'code.y4m');
writeFileSync(video, drawQrVideo('{"apiKey":"scanned-key","secretKey":"scanned-secret"}'));
afterAll(() => rmSync(folder, { recursive: true }));

const withCamera = useKestrelvane({
  browserFlags: [
    '--use-fake-device-for-media-stream',
    // Always allows the camera, since a headless browser can't ask for permission.
    '--use-fake-ui-for-media-stream',
    `--use-file-for-fake-video-capture=${video}`,
  ],
});
const withoutCamera = useKestrelvane();

/**
 * Also serves to get back to the scanner from within the app, as the test with the blocked script
 * does.
 */
async function tapToScanner(page: Page) {
  await page.getByRole('tab', { name: 'Trade' }).tap();
  for (const name of ['API Key Manager', 'Import API', /^Binance/, 'Scan QR code']) {
    await page.getByRole('button', { name }).last().tap();
  }
}

/** Opens the scanner. `prepare` runs before, when the app has started. */
async function openScanner({ open }: Kestrelvane, prepare?: (phone: Phone) => Promise<unknown>) {
  const phone = await open({ account: 'more@kestrelvane.example' });
  // This has to finish before the taps: a permission or a blocked script must be in place when the
  // scanner first needs it.
  await prepare?.(phone);
  await tapToScanner(phone.page);
  return phone;
}

test('imports a key from a QR code in front of the camera', async () => {
  const { page } = await openScanner(withCamera);
  await page.getByText('Imported successfully').waitFor();
  await page.getByRole('button', { name: /^Binance2/ }).waitFor();
});

test('scans a code after the user has allowed the blocked camera', async () => {
  const { page, device } = await openScanner(withCamera, (phone) =>
    phone.device((hand) => hand.setPermission('camera', 'blocked')),
  );
  await page.getByText('Please allow the camera').waitFor();
  // Granting the permission alone isn't enough here. The user taps the button, and the scanner
  // then has to start without being reopened.
  await device((hand) => hand.setPermission('camera', 'granted'));
  await page.getByRole('button', { name: 'Try again' }).tap();
  await page.getByRole('button', { name: /^Binance2/ }).waitFor();
});

test('turns the camera off when the user leaves before the part that reads codes has loaded', async () => {
  // The decoder is a script of its own that loads on demand. Aborting its request leaves the
  // camera running while nothing can read the code.
  const codeReader = '**/jsQR-*.js';
  const { page } = await openScanner(withCamera, (phone) =>
    phone.page.route(codeReader, (route) => route.abort()),
  );
  const video = page.locator('video');
  // The video has a width only once frames arrive, so this proves that the camera is on before the
  // user leaves.
  await expect.poll(() => video.evaluate((view: HTMLVideoElement) => view.videoWidth)).toBe(640);
  await page.getByRole('progressbar').waitFor();
  // Keep a handle to the stream, since the video element is gone by the time of the check. A
  // stream is inactive when all its tracks have stopped.
  const stream = await video.evaluateHandle((view: HTMLVideoElement) => view.srcObject);
  await page.getByRole('button', { name: 'Back' }).last().tap();
  await video.waitFor({ state: 'detached' });
  const isOn = await stream.evaluate((camera) => camera instanceof MediaStream && camera.active);
  expect(isOn).toBe(false);

  await page.getByRole('button', { name: 'Scan QR code' }).tap();
  await video.waitFor();
  await page.unroute(codeReader);
  // Now that the script can load, the same page must be able to import the key, if necessary after
  // opening the scanner again.
  await waitOrReopen(page.getByText('Imported successfully'), () => tapToScanner(page));
});

test('reports a missing camera and an invalid QR code, and keeps the input', async () => {
  const { page, device } = await openScanner(withoutCamera);
  await page.getByText('No camera can be used').waitFor();
  await page.getByRole('button', { name: 'Back' }).last().tap();
  await page.getByRole('textbox', { name: 'API Key' }).fill('typed');
  await page.getByRole('button', { name: 'Scan QR code' }).tap();
  // This is valid JSON but lacks the fields of a key, so parsing alone must not count as success.
  await device((hand) => hand.simulateScan('{"foo":1}'));
  await page.getByText('Invalid QR code').waitFor();
  expect(await page.getByRole('textbox', { name: 'API Key' }).inputValue()).toBe('typed');
});

test('imports a scanned key with the passphrase that the user has already typed', async () => {
  // `openScanner` doesn't fit here, because the passphrase must be typed before the scanner opens.
  // The scanned code holds just the two keys, so the passphrase has to come from the form.
  const { page, device } = await withoutCamera.open({ account: 'more@kestrelvane.example' });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  for (const name of ['API Key Manager', 'Import API', /^OKEx/]) {
    await page.getByRole('button', { name }).last().tap();
  }
  await page.getByRole('textbox', { name: 'Passphrase' }).fill('my phrase');
  await page.getByRole('button', { name: 'Scan QR code' }).tap();
  // The scanner must be open before it is handed a code, and this message shows that it is.
  await page.getByText('No camera can be used').waitFor();
  await device((hand) =>
    hand.simulateScan('{"apiKey":"scanned-key","secretKey":"scanned-secret"}'),
  );
  await page.getByText('Imported successfully').waitFor();
});
