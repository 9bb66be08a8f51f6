/*
 * Starts Firefox through Puppeteer and offers one page of it as a TestBrowser. Most calls go
 * straight to that page, while the Back button is reached over the browser's own connection.
 */
import puppeteer from 'puppeteer-core';
import { findProgram } from '../../scripts/lib/findProgram.js';
import { PHONE, type TestBrowser, TIMEOUT_MS } from './browser';

/** The connection to Firefox, which Puppeteer has but doesn't declare. */
interface WithConnection {
  connection: {
    send(method: string, params: object): Promise<{ result: { contexts: { context: string }[] } }>;
  };
}

export async function openFirefox(): Promise<TestBrowser> {
  const browser = await puppeteer.launch({
    browser: 'firefox',
    executablePath: findProgram('firefox-esr', 'firefox'),
    // Gives access to the browser's own buttons.
    args: ['-remote-allow-system-access'],
    timeout: TIMEOUT_MS,
    protocolTimeout: TIMEOUT_MS,
  });
  const page = await browser.newPage();
  await page.setViewport(PHONE);
  page.setDefaultNavigationTimeout(TIMEOUT_MS);

  return {
    async open(address) {
      await page.goto(address);
    },
    run: (act, ...args) => page.evaluate(act, ...args) as Promise<never>,
    click: ({ x, y }) => page.mouse.click(x, y),
    type: (text) => page.keyboard.type(text),
    pressTab: () => page.keyboard.press('Tab'),
    async pressBack() {
      const { connection } = browser as unknown as WithConnection;
      // Asks for the contexts of the browser's window instead of those of web pages, since a
      // script in a page can't use the Back button. This needs the access granted at launch.
      const { result } = await connection.send('browsingContext.getTree', {
        'moz:scope': 'chrome',
      });
      // Doesn't wait for the previous page to appear, so callers must wait for its content.
      await connection.send('script.evaluate', {
        expression: 'BrowserCommands.back()',
        target: result.contexts[0],
        awaitPromise: false,
      });
    },
    close: () => browser.close(),
  };
}
