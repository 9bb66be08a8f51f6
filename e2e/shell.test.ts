/*
 * Checks the frame around the app's pages: tabs, Back, swipes, notifications, links, themes,
 * window sizes, and starts with missing scripts or no network. Each test opens its own phone and
 * prepares the trouble, such as a held request, a fault or a new window size, before the reload or
 * tap that should meet it. Where something must not happen, a test first waits for a sign that the
 * app is ready or lets some time pass, since a count or a single look doesn't wait.
 */
import type { Page, Route } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';
import { drag, expectFullyVisible, flick, readScrollTop, tapTwice, waitOrReopen } from './touch';

const kestrelvane = useKestrelvane();

it.each([
  { width: 390, height: 844 },
  { width: 360, height: 640 },
])('reopens the last tabs after a restart, at $width x $height', async (size) => {
  const phone = await kestrelvane.open({ size });
  const tab = (name: string) => phone.page.getByRole('tab', { name, exact: true });
  await tab('Trade').tap();
  await tab('Manual').tap();
  await phone.restart();
  // Looks for the inner tab without tapping Trade again, so both the outer and the inner tab must
  // have been restored.
  await phone.page.getByRole('tab', { name: 'Manual', selected: true }).waitFor();

  await tab('Account').tap();
  await phone.page.getByText('Settings').tap();
  await phone.page.getByRole('heading', { name: 'Settings' }).waitFor();
  await phone.device((device) => device.back());
  await phone.page.getByRole('tab', { name: 'Account', selected: true }).waitFor();
});

it('switches between the inner tabs by swipes, but not beyond the first tab', async () => {
  const { page } = await kestrelvane.open();
  // The start and the end of a swipe. They are far apart, so that it counts as a swipe even if the
  // finger moves slowly on a busy machine.
  const [left, right] = [
    { x: 20, y: 400 },
    { x: 370, y: 400 },
  ];
  const waitForTab = (name: string) => page.getByRole('tab', { name, selected: true }).waitFor();
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await waitForTab('Bot');
  await drag(page, right, left);
  await waitForTab('Manual');
  await drag(page, left, right);
  await waitForTab('Bot');
  await drag(page, left, right);
  await waitForTab('Portfolio');
  // Portfolio is the first tab, so this swipe must change nothing. If it led elsewhere, the swipe
  // back would not end at Bot.
  await drag(page, left, right);
  await drag(page, right, left);
  await waitForTab('Bot');
});

it('closes a page by two quick taps on Back, and presses nothing on the page below', async () => {
  const { page } = await kestrelvane.open({ account: 'demo@kestrelvane.example' });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByRole('button', { name: 'API Key Manager' }).tap();
  // The second tap may arrive when the page is already closing, and would then hit whatever lies
  // below the button.
  await tapTwice(page.getByRole('button', { name: 'Back' }));
  await page.getByRole('heading', { name: 'API Key Manager' }).waitFor({ state: 'detached' });
  expect(await page.getByRole('tab', { name: 'Bot', selected: true }).count()).toBe(1);
});

it('scrolls by quick swipes as soon as a page or a dialog has closed', async () => {
  const { page, device } = await kestrelvane.open({
    account: 'demo@kestrelvane.example',
    size: { width: 360, height: 380 },
  });
  const button = (name: string) => page.getByRole('button', { name });
  // Moving the finger up by 80 pixels scrolls the page down. The window is only 380 high, so that
  // the page has something to scroll.
  const low = { x: 180, y: 330 };
  const high = { x: 180, y: 250 };
  const expectScrolling = async () => {
    // The first swipe may begin while taps are still ignored.
    for (let swipe = 0; swipe < 3; swipe += 1) await flick(page, low, high);
    expect(await readScrollTop(page)).toBeGreaterThan(0);
  };
  await page.getByRole('tab', { name: 'Account' }).tap();
  await button('Settings').tap();
  await button('Currency setting').tap();
  await page.getByRole('radio', { name: 'EUR' }).waitFor();
  // Wait until the page has stopped sliding in.
  await page.waitForTimeout(700);
  await device((phone) => phone.back());
  await expectScrolling();

  // Scroll back to the button, and open and close the dialog that it opens.
  for (let swipe = 0; swipe < 3; swipe += 1) await flick(page, high, low);
  await button('Language').tap();
  await button('English').waitFor();
  await page.keyboard.press('Escape');
  // The swipes follow at once. A pause here would hide a page that ignores touches for too long
  // after the dialog has closed.
  await button('English').waitFor({ state: 'detached' });
  await expectScrolling();
});

const coinPage = (base: string) => ({
  page: 'CoinMarket',
  exchange: 'binance',
  base,
  quote: 'USDT',
});

// Each case names a button to tap on the first page, the two notifications, and a button that only
// works if the second page is on top. In the first case, Chart settings opens over ETH, then SOL
// arrives, and its Alert button must react.
it.each([
  ['Chart settings', coinPage('ETH'), coinPage('SOL'), 'Alert'],
  ['ETH/USDT(Binance)', coinPage('ETH'), { page: 'MyAlert' }, 'Add new alert'],
  ['Username', { page: 'MyProfile' }, { page: 'MyAlert' }, 'Add new alert'],
])(
  'opens a usable page from a notification, even if "%s" was open',
  async (opener, first, second, next) => {
    const { page } = await kestrelvane.open({ account: 'demo@kestrelvane.example' });
    // The function runs in the page and can't see variables of the test, so the data goes along as
    // an argument.
    const tapPush = (data: Record<string, string>) =>
      page.evaluate((each) => window.kestrelvaneDevice.tapPush(each), data);
    await tapPush(first);
    await page.getByRole('button', { name: opener }).tap();
    // Wait until the sheet, dialog or page has stopped moving.
    await page.waitForTimeout(700);
    await tapPush(second);
    await page.getByRole('button', { name: next }).last().tap();
    await page.getByRole('heading', { name: 'Add Price Alert' }).waitFor();
  },
);

it('shows the names of the inner tabs even if the user left their page before it had loaded', async () => {
  const { page, restart } = await kestrelvane.open();
  // The promise runs its callback at once, so release is the real function before anything calls
  // it. The empty one only gives the variable a first value.
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  // Holds back the code of the Trade page until release is called. The restart comes afterwards,
  // so that the app has to request this code again.
  await page.route('**/TradePage*', (route) => released.then(() => route.continue()));
  await restart();
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByRole('tab', { name: 'Account' }).tap();
  release();
  // The user is on Account by now, so the tab exists but is hidden. That is why the search
  // includes hidden elements and waits for attached instead of visible.
  const label = page.getByRole('tab', { name: 'Manual', includeHidden: true });
  await label.waitFor({ state: 'attached' });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  // Hidden elements have no size, so the width can be measured only after the return to Trade.
  await expect.poll(async () => (await label.boundingBox())?.width).toBeGreaterThan(60);
});

it('opens with stored data while every service fails', async () => {
  const phone = await kestrelvane.open({ account: 'demo@kestrelvane.example', dark: true });
  // The pattern matches every path. The fault comes after the first start, which had to succeed to
  // leave stored data behind.
  await kestrelvane.local('POST', 'faults', { path: '.*', kind: 'error' });
  await phone.restart();
  await phone.page.getByRole('tab', { name: 'Account' }).tap();
  await phone.page.getByText('demo@kestrelvane.example').waitFor();
});

it('shows its name in the dark theme before any script of the app has loaded, and a hint after 30 seconds', async () => {
  const { page } = await kestrelvane.open({ dark: true });
  // Neither answers nor aborts the requests, so the scripts stay on their way forever.
  await page.route('**/assets/*.js', () => {});
  // The load event would never come while the scripts hang, so the test goes on as soon as the new
  // document arrives.
  await page.reload({ waitUntil: 'commit' });
  await page.getByText('Kestrelvane').waitFor();
  const background = await page.evaluate(
    () => getComputedStyle(document.documentElement).backgroundColor,
  );
  expect(background).toBe('rgb(0, 0, 0)');

  const hint = page.getByText('Please check your network, or update your browser.');
  for (const [seconds, isVisible] of [
    [29, false],
    [30, true],
  ] as const) {
    // Moves the animations of the page to a point in time instead of waiting for it: 29000 ms must
    // still hide the hint, and 30000 ms must show it.
    await page.evaluate((milliseconds) => {
      for (const animation of document.getAnimations()) animation.currentTime = milliseconds;
    }, seconds * 1000);
    expect(await hint.isVisible(), `after ${seconds} s`).toBe(isVisible);
  }
});

it('keeps its own colours in a browser that darkens all websites', async () => {
  const { page } = await kestrelvane.open();
  const picture = () => page.getByRole('tablist').last().screenshot();
  const ownColours = await picture();
  // Browsers that darken websites also say that the user prefers dark ones.
  await page.emulateMedia({ colorScheme: 'dark' });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setAutoDarkModeOverride', { enabled: true });
  // Compares the two PNG files byte by byte, so even one pixel of another colour fails.
  expect((await picture()).equals(ownColours)).toBe(true);
});

it('keeps iPhones from enlarging the page at each input, and lets users zoom elsewhere', async () => {
  const { page, restart } = await kestrelvane.open();
  const readScale = () => page.locator('meta[name="viewport"]').getAttribute('content');
  expect(await readScale()).not.toContain('maximum-scale');
  // Only browsers on iPhones and iPads know this property.
  await page.addInitScript(() => {
    // Runs before the scripts of the next page load, hence the restart. It answers true for this
    // one property and false for everything else.
    CSS.supports = (property) => property === '-webkit-touch-callout';
  });
  await restart();
  expect(await readScale()).toContain('maximum-scale=1');
});

it('shows the app in a phone-sized frame in a wide window', async () => {
  const { page } = await kestrelvane.open();
  await page.setViewportSize({ width: 1280, height: 900 });
  await page.reload();
  // In a wide window the app runs inside an iframe, so its tabs must be looked up there and not in
  // the page itself.
  const phone = page.frameLocator('iframe');
  await phone.getByRole('tab', { name: 'Trade' }).waitFor();
  const box = await page.locator('iframe').boundingBox();
  expect(box).toMatchObject({ width: 390, height: 844 });

  // Browser zoom of 200 % halves the size of the window, measured in the page's pixels. Another
  // window is as low on a phone that is turned, or while its keyboard is open.
  for (const [size, height] of [
    [{ width: 640, height: 450 }, 450],
    [{ width: 844, height: 130 }, 252],
    [{ width: 844, height: 390 }, 390],
  ] as const) {
    await page.setViewportSize(size);
    const readHeight = async () => (await page.locator('iframe').boundingBox())?.height;
    // The frame is as high as the window at 450 and 390, but stays at 252 in a window of 130. Zero
    // digits allow a difference below half a pixel.
    await expect.poll(readHeight).toBeCloseTo(height, 0);
  }
  // The tabs are at the lower edge of the window.
  await page.touchscreen.tap(844 / 2, 390 - 20);
  await phone.getByRole('tab', { name: 'Trade', selected: true }).waitFor();
});

it('has room for the chart and the bot drawer if it starts in a low window', async () => {
  const { page, device } = await kestrelvane.open({
    account: 'demo@kestrelvane.example',
    size: { width: 568, height: 320 },
  });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByRole('button', { name: /^Create bot/ }).tap();
  await expectFullyVisible(page.getByRole('button', { name: /Grid Trading Bot/ }));
  await device((phone) =>
    phone.tapPush({ page: 'CoinMarket', exchange: 'binance', base: 'ETH', quote: 'USDT' }),
  );
  const chart = page.getByRole('img', { name: /\d/ });
  // More than 230 of the 320 pixels that the window had at the start.
  await expect.poll(async () => (await chart.boundingBox())?.height).toBeGreaterThan(230);
});

/**
 * Encoded because the link has its own parameters. Otherwise the app's address would end the link
 * at the first "&" and lose the quote and the exchange.
 */
const coinLink = encodeURIComponent(
  'https://www.kestrelvane.example/CoinMarket?base=BTC&quote=USDT&exchange=binance',
);

it('opens a link again if the page reloads by itself, but not once the user has left it', async () => {
  const { page } = await kestrelvane.open({ path: `?link=${coinLink}` });
  const coin = page.getByText('Money Flow');
  await coin.waitFor();
  // The user hasn't left the coin page yet, so this reload must bring it back. The reload after
  // Back must not.
  await page.reload();
  await coin.waitFor();
  await page.getByRole('button', { name: 'Back' }).last().tap();
  await coin.waitFor({ state: 'detached' });
  await page.reload();
  await page.getByRole('tab').first().waitFor();
  // A link opens its page a second after the start.
  await page.waitForTimeout(2000);
  expect(await coin.count()).toBe(0);
});

it('opens a link only once in a wide window, too', async () => {
  const { page } = await kestrelvane.open();
  const home = page.url();
  await page.setViewportSize({ width: 1280, height: 900 });
  await page.goto(`${home}?link=${coinLink}`);
  await page.frameLocator('iframe').getByText('Money Flow').waitFor();
  // A reload opens this address again.
  expect(page.url()).toBe(home);
});

// Covers starts during which a script, a stylesheet or the settings can't be loaded. Most tests
// block a file first and then reload, and recordLoads shows whether the app has reloaded itself.
describe('without one of its scripts', () => {
  /** Returns a record of each time that the page begins to load from now on. */
  function recordLoads(page: Page) {
    const loads: string[] = [];
    page.on('framenavigated', (frame) => {
      // Frames inside the page report their loads, too. Only those of the page itself count.
      if (frame === page.mainFrame()) loads.push(frame.url());
    });
    return loads;
  }
  /** Opens the app again while a script can't be loaded. Returns a record of each time it loads. */
  async function reopenWithout(page: Page, script: string, options?: { times: number }) {
    // Recording begins before the reload below, so that reload is the first entry. A second entry
    // means that the app has reloaded itself.
    const loads = recordLoads(page);
    const failLate = async (route: Route) => {
      // By then, the app has started without its styles.
      await page.waitForTimeout(500);
      // Fails if the page has given up the request meanwhile, for instance by a reload.
      await route.abort().catch(() => {});
    };
    // With times, the route stops catching requests after that many, and later ones get through.
    // Without it, the file stays missing until the test calls unroute.
    await page.route(script, failLate, options);
    await page.reload({ waitUntil: 'commit' });
    return loads;
  }
  const firstScript = '**/assets/index-*.js';
  const settings = '**/host-config.js';

  it.each([
    [firstScript, 1],
    ['**/*.css', 1],
    ['**/{first-paint,host-config}.js', 2],
  ])('starts completely after %s failed to load once', async (files, times) => {
    const { page } = await kestrelvane.open();
    await reopenWithout(page, files, { times });
    // A tab alone could be visible in an app that has only half started. The taps show that it
    // also reacts and has its data.
    await page.getByRole('tab', { name: 'CoinCap' }).tap();
    await page.getByText('Bitcoin', { exact: true }).tap();
  });

  it('waits for its settings even if they are lost twice', async () => {
    const { page } = await kestrelvane.open();
    let losses = 2;
    // Loses the first two requests that come from a script element and lets the third through. The
    // check for 0 at the end proves that both losses took place.
    await page.route(/host-config\.js/, (route) => {
      // Answers the request that only finds out whether the server has settings.
      if (route.request().resourceType() !== 'script' || losses === 0) return route.continue();
      losses -= 1;
      return route.abort();
    });
    await page.reload();
    await page.getByText('Bitcoin', { exact: true }).waitFor();
    expect(losses).toBe(0);
  });

  it('starts without settings if the server has none', async () => {
    // The app then connects to its built-in addresses.
    const { page } = await kestrelvane.open({ expectedErrors: /Content Security Policy/ });
    await page.route(settings, (route) => route.fulfill({ status: 404 }));
    await page.reload();
    await page.getByRole('tab').first().waitFor();
  });

  it("stays open without another site's script that the browser blocks", async () => {
    const expectedErrors = /Content Security Policy/;
    const { page } = await kestrelvane.open({ expectedErrors });
    const loads = recordLoads(page);
    const url = 'https://scanner.example/script.js';
    await expect(page.addScriptTag({ url })).rejects.toThrow(expectedErrors);
    // Gives the app a second in which it could wrongly reload because of the blocked script.
    await page.waitForTimeout(1000);
    expect(loads).toEqual([]);
  });

  it.each([firstScript, '**/*.css'])(
    'tries again once a minute while %s is missing',
    async (file) => {
      const { page } = await kestrelvane.open();
      // Replaces the page's timers, so that a minute passes only when runFor is called. The waits
      // of the test itself still take real time.
      await page.clock.install();
      const loads = await reopenWithout(page, file);
      // One load by the test and one by the app, which tries again at once.
      await expect.poll(() => loads.length).toBe(2);
      await page.waitForLoadState();
      // After 50 seconds there must be no third load. The next 10 seconds complete the minute, and
      // by then the file can be loaded again.
      await page.clock.runFor(50_000);
      await page.waitForTimeout(1000);
      expect(loads).toHaveLength(2);
      await page.unroute(file);
      await page.clock.runFor(10_000);
      await page.getByRole('tab').first().waitFor();
    },
  );
});

it('stays out of reach of another site that has opened it in a new window', async () => {
  const { page } = await kestrelvane.open();
  const address = kestrelvane.address();
  // Both names lead to the same server, but to the browser they are different sites.
  const otherSite = `${address.replace('localhost', '127.0.0.1')}/website/page`;
  const site = await page.context().newPage();
  await site.goto(otherSite);
  const newPage = site.context().waitForEvent('page');
  const app = await site.evaluateHandle((url) => window.open(url), address);
  await (await newPage).getByRole('tab').first().waitFor();
  // The app is open, as its tab has just shown. The site that opened it nevertheless sees a closed
  // window, and so has no hold on it.
  expect(await app.evaluate((opened) => opened?.closed)).toBe(true);
});

it('opens a screen that could not load offline as soon as the connection is back', async () => {
  const { page } = await kestrelvane.open();
  await page.getByRole('tab', { name: 'Account' }).tap();
  const settings = page.getByText('Settings');
  await settings.waitFor();
  // The Account tab has loaded by now, so only the screen behind Settings is still missing when
  // the connection goes.
  await page.context().setOffline(true);
  await settings.tap();
  await page.getByText('Network error. Please try again later.').waitFor();
  await page.context().setOffline(false);
  await waitOrReopen(page.getByText('Currency setting'), () => settings.tap());
});

it('explains why a sheet is still loading, and opens it later', async () => {
  const { page, device } = await kestrelvane.open();
  // Set before the reload, so that the app can't use a copy of this script that it has already
  // loaded.
  await page.route('**/BottomSheet*.js', (route) => route.abort());
  await page.reload();
  const openSheet = async () => {
    await page.getByRole('tab', { name: 'Account' }).tap();
    await page.getByText('Sign in / Sign up').tap();
    await page.getByText('Email', { exact: true }).tap();
  };
  await openSheet();
  const explanation = page.getByText('No answer yet. Please check your network. We keep trying.');
  await explanation.waitFor();
  // The back key closes only the sheet.
  await device((phone) => phone.back());
  await explanation.waitFor({ state: 'detached' });
  // This works only if the page below the sheet is still open. The tap asks for the sheet while
  // its script is still blocked, and the script is released right after.
  await page.getByText('Email', { exact: true }).tap();
  await page.unroute('**/BottomSheet*.js');
  await waitOrReopen(page.getByText('With phone number'), openSheet);
});
