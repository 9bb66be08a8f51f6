/*
 * Saves screenshots of the Portfolio tab and of Distribution, in the light and then the dark
 * theme, each with its own screen size. It expects nothing of the pictures, and fails only if a
 * step fails or 120 seconds run out.
 */
import { it } from 'vitest';
import { useKestrelvane } from './kestrelvane';
const kestrelvane = useKestrelvane();
const shot = (page: any, name: string) => page.screenshot({ path: `/tmp/pf/shots/${name}.png` });
it('looks', async () => {
  for (const dark of [false, true]) {
    const size = dark ? { width: 360, height: 640 } : { width: 390, height: 844 };
    const phone = await kestrelvane.open({ account: 'demo@kestrelvane.example', dark, size });
    const { page } = phone;
    // The app is already running when this value is stored, so it has to start again with it.
    if (dark) { await page.evaluate(() => localStorage.setItem('kestrelvane.personalized_night_mode', 'true')); await phone.restart(); }
    await page.getByRole('tab', { name: 'Trade', exact: true }).tap();
    await page.getByRole('tab', { name: 'Portfolio', exact: true }).tap();
    await page.waitForTimeout(3500);
    await shot(page, `p1-${dark}`);
    await page.getByRole('button', { name: '180D' }).tap();
    await page.waitForTimeout(500);
    const box = (await page.getByRole('button', { name: '180D' }).boundingBox())!;
    // Taps 60 pixels above the upper edge of the button.
    await page.touchscreen.tap(100, box.y - 60);
    await page.waitForTimeout(300);
    await shot(page, `p2-${dark}`);
    await page.getByRole('tab', { name: 'Distribution', exact: true }).tap();
    await page.waitForTimeout(500);
    await shot(page, `p3-${dark}`);
  }
}, 120000);
