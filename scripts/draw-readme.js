// Draws the README's picture from the running app: its screens in light colours, then in dark.
// Run it when these screens have changed: node scripts/draw-readme.js
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { launchChromium } from './lib/chromium.js';
import { installChromium } from './lib/install.js';
import { root } from './lib/run.js';
import { serve } from './lib/serve.js';

const TARGET = 'art/readme.webp';
const DEMO = 'demo@kestrelvane.example';
const COIN =
  'https://www.kestrelvane.example/CoinMarket?base=BTC&quote=USDT&exchange=quilmo.v2&full_name=Bitcoin';

/** Time to wait for the charts, which appear later than their page. */
const CHART_DELAY_MS = 3000;

/** Starts the app as the demo user and returns a screenshot of each screen. */
async function photograph(browser, address, theme) {
  const page = await browser.newPage({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'en-US',
  });
  const take = async () => {
    await page.waitForTimeout(CHART_DELAY_MS);
    return (await page.screenshot()).toString('base64');
  };
  const trade = page.getByRole('tab', { name: 'Trade' });
  await page.goto(address);
  await trade.waitFor();
  const signedIn = page.waitForEvent('load');
  await page.evaluate(
    ([account, isDark]) => {
      localStorage.setItem('kestrelvane.personalized_night_mode', String(isDark));
      void globalThis.kestrelvaneDevice.startSession(account);
    },
    [DEMO, theme === 'dark'],
  );
  await signedIn;

  await trade.tap();
  await page.getByText('Total profit').first().waitFor();
  const bots = await take();
  await page.evaluate((link) => globalThis.kestrelvaneDevice.openLink(link), COIN);
  await page.getByText('Money Flow').waitFor();
  return [await take(), bots];
}

/** Puts the screens side by side on a transparent background, for light and dark pages. */
async function arrange(browser, screens) {
  const size = { width: 1000, height: 530 };
  const page = await browser.newPage({ viewport: size });
  const images = screens.map((screen) => `<img src="data:image/png;base64,${screen}">`);
  await page.setContent(`<style>
    body { margin: 0; height: 100vh; display: flex; justify-content: space-evenly; align-items: center }
    img { width: 232px; border-radius: 20px; outline: 1px solid #8886 }
  </style>${images.join('')}`);
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setDefaultBackgroundColorOverride', {
    color: { r: 0, g: 0, b: 0, a: 0 },
  });
  const { data } = await session.send('Page.captureScreenshot', {
    format: 'webp',
    quality: 80,
    clip: { x: 0, y: 0, ...size, scale: 2 },
  });
  return Buffer.from(data, 'base64');
}

await installChromium();
const { address } = await serve({ port: 0 });
const browser = await launchChromium();
const light = await photograph(browser, address, 'light');
const dark = await photograph(browser, address, 'dark');
const picture = await arrange(browser, [...light, ...dark]);
writeFileSync(join(root, TARGET), picture);
console.log(`${TARGET}: ${Math.round(picture.length / 1000)} kB`);
await browser.close();
process.exit(0);
