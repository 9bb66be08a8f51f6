/*
 * Opens WebKit on a virtual display and offers its window as a TestBrowser through Selenium. The
 * display starts first, because the driver needs its name, and the window comes last. Closing goes
 * the other way round.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { Builder, Key, Origin } from 'selenium-webdriver';
import { DriverService } from 'selenium-webdriver/remote';
import { findProgram } from '../../scripts/lib/findProgram.js';
import { PHONE, type TestBrowser, TIMEOUT_MS } from './browser';

/** Starts a display without a screen, on which WebKit opens its window. */
async function startDisplay() {
  // Xvfb chooses a free display number and writes it to descriptor 3, the fourth entry of stdio.
  // Displays that run at the same time therefore don't collide.
  const display = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '800x1000x24'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  // Output such as "99" with a line break becomes the name ":99".
  const [number] = await once(display.stdio[3] as NodeJS.ReadableStream, 'data');
  return { name: `:${String(number).trim()}`, close: () => display.kill() };
}

/** Opens WebKit's window through its driver, which runs at this address. */
async function openWindow(driverAddress: string) {
  // With the address of a running driver, Selenium doesn't look for one to download.
  const driver = await new Builder()
    .usingServer(driverAddress)
    .withCapabilities({ browserName: 'MiniBrowser' })
    .build();
  await driver
    .manage()
    .window()
    .setRect({ x: 0, y: 0, ...PHONE });
  return driver;
}

export async function openWebKit(): Promise<TestBrowser> {
  const display = await startDisplay();
  const service = new DriverService.Builder(findProgram('WebKitWebDriver') ?? '')
    .setLoopback(true)
    .setEnvironment({ ...process.env, DISPLAY: display.name, LANG: 'en_US.UTF-8' } as never)
    .build();
  const stop = async () => {
    await service.kill();
    display.close();
  };
  const driver = await service
    .start(TIMEOUT_MS)
    .then(openWindow)
    .catch(async (error) => {
      // The caller gets no browser to close after a failed start, so the driver and the display
      // must be ended here.
      await stop();
      throw error;
    });

  return {
    open: (address) => driver.get(address),
    // The driver takes scripts as text, so the source of the function is inserted and called
    // there. Variables around the function are lost.
    run: (act, ...args) => driver.executeScript(`return (${act})(...arguments)`, ...args),
    // A middle such as 195.5 is rounded to 196, as the driver expects whole pixels.
    click: ({ x, y }) =>
      driver
        .actions()
        .move({ x: Math.round(x), y: Math.round(y), duration: 0, origin: Origin.VIEWPORT })
        .press()
        .release()
        .perform(),
    type: (text) => driver.actions().sendKeys(text).perform(),
    pressTab: () => driver.actions().sendKeys(Key.TAB).perform(),
    pressBack: () => driver.navigate().back(),
    async close() {
      await driver.quit();
      await stop();
    },
  };
}
