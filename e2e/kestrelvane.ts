import { fileURLToPath } from 'node:url';
import type { Browser, BrowserContext, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { launchChromium } from '../scripts/lib/chromium.js';
import { type RunningServices, startServices } from '../services';
import type { KestrelvaneDevice } from '../web/KestrelvaneDevice';
import { STEP_TIMEOUT_MS } from './stepTimeout';
import { translatePage } from './translatePage';

interface Setup {
  /** The folder of the built page in `.cache`; by default that of the app. */
  folder?: string;
  /** Waits until the page can be used; by default until the app's tabs are visible. */
  waitUntilReady?(page: Page): Promise<unknown>;
  browserFlags?: readonly string[];
}

export interface PhoneOptions {
  /** The page to open instead of the app, such as "kit.html?part=inputs". */
  path?: string;
  /** The e-mail address of the demo user who is signed in from the start. By default, nobody is. */
  account?: string;
  size?: { width: number; height: number };
  dark?: boolean;
  os?: 'android' | 'ios';
  locale?: string;
  /** Whether the browser translates the page, although the page forbids it. */
  translated?: boolean;
  /** Matches errors that the test causes on purpose. They don't make it fail. */
  expectedErrors?: RegExp;
}

export interface Phone {
  page: Page;
  /** Operates the simulated phone: `device((phone) => phone.back())` presses the back key. */
  device<T>(act: (device: KestrelvaneDevice) => T | Promise<T>): Promise<T>;
  /** Reloads the app, as if the phone had ended it and the user opened it again. */
  restart(): Promise<void>;
}

export interface Kestrelvane {
  open(options?: PhoneOptions): Promise<Phone>;
  /** Calls the local services' test interface, for example to set a price or provoke a fault. */
  local(method: 'GET' | 'POST' | 'DELETE', path: string, body?: unknown): Promise<unknown>;
  address(): string;
}

/**
 * How many times slower the page runs. `SLOWDOWN=3 npm test -- e2e` runs the tests as on a machine
 * that is three times as slow.
 */
const slowdown = Number(process.env.SLOWDOWN ?? 1);

/**
 * Turns V8's optimising compilers off: the tests end before optimised code has paid for its
 * compilation.
 */
const unoptimisedScripts = '--js-flags=--no-opt --no-maglev';

/**
 * Starts services and a browser for one test file. A test fails on any uncaught error in the page,
 * and on any breach of the content security policy.
 */
export function useKestrelvane({
  folder = process.env.APP_BUILD || 'app',
  waitUntilReady = (page) => page.getByRole('tab').first().waitFor(),
  browserFlags = [],
}: Setup = {}): Kestrelvane {
  let services: RunningServices;
  let browser: Browser;
  let contexts: BrowserContext[] = [];
  let errors: string[] = [];

  beforeAll(async () => {
    services = await startServices({
      port: 0,
      appFolder: fileURLToPath(new URL(`../.cache/${folder}`, import.meta.url)),
      // Each test file has its own server, and each server would compress the whole app again.
      compresses: false,
      quiet: true,
    });
    browser = await launchChromium([unoptimisedScripts, ...browserFlags]);
  });

  afterEach(async ({ task }) => {
    if (process.env.DEBUG && task.result?.state === 'fail') await savePicture();
    await Promise.all(contexts.map((context) => context.close()));
    contexts = [];
    const uncaughtErrors = errors;
    errors = [];
    await local('POST', 'reset');
    expect(uncaughtErrors, 'uncaught errors in the page').toEqual([]);
  });

  afterAll(async () => {
    await browser?.close();
    await services?.close();
  });

  /** Saves what the page shows, so that the reason of a failure can be seen. */
  async function savePicture() {
    const path = '.cache/failed.png';
    const page = contexts.at(-1)?.pages().at(-1);
    if (await page?.screenshot({ path }).catch(() => {})) console.log(`See the page in ${path}`);
  }

  async function local(method: string, path: string, body?: unknown): Promise<unknown> {
    const response = await fetch(`${services.address}/local/${path}`, {
      method,
      headers: { 'Content-Type': 'application/json' },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const text = await response.text();
    if (!response.ok) throw new Error(`/local/${path} answers ${response.status}: ${text}`);
    return text ? JSON.parse(text) : undefined;
  }

  /** The browser's storage after the user has chosen the dark theme. */
  const darkTheme = () => ({
    cookies: [],
    origins: [
      {
        origin: services.address,
        localStorage: [{ name: 'kestrelvane.personalized_night_mode', value: 'true' }],
      },
    ],
  });

  async function open(options: PhoneOptions = {}): Promise<Phone> {
    const context = await browser.newContext({
      viewport: options.size ?? { width: 390, height: 844 },
      deviceScaleFactor: 2,
      hasTouch: true,
      isMobile: true,
      locale: options.locale ?? 'en-US',
      storageState: options.dark ? darkTheme() : undefined,
    });
    contexts.push(context);
    context.setDefaultTimeout(STEP_TIMEOUT_MS);
    if (options.translated) await context.addInitScript(translatePage);
    const page = await context.newPage();
    if (slowdown > 1) {
      const devTools = await context.newCDPSession(page);
      await devTools.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    }
    const recordError = (text: string) => {
      if (!options.expectedErrors?.test(text)) errors.push(text);
    };
    // Report name and message of an error without a stack: a page may throw a plain object.
    page.on('pageerror', (error) => recordError(error.stack || `${error.name}: ${error.message}`));
    page.on('console', (message) => {
      // Look for breaches of the content security policy, which the browser reports in the console.
      if (/Content Security Policy/i.test(message.text())) recordError(message.text());
    });

    const address = new URL(options.path ?? '', services.address);
    if (options.os) address.searchParams.set('os', options.os);
    await page.goto(address.href);
    if (options.account) {
      // Signs in while the app still starts, because the sign-in loads the page again.
      await page.waitForFunction(() => window.kestrelvaneDevice);
      const loaded = page.waitForEvent('load');
      await page.evaluate((account) => {
        void window.kestrelvaneDevice.startSession(account);
      }, options.account);
      await loaded;
    }
    await waitUntilReady(page);

    return {
      page,
      device: async (act) => {
        const handle = await page.evaluateHandle(() => window.kestrelvaneDevice);
        return (await handle.evaluate(act as never)) as never;
      },
      restart: async () => {
        await page.evaluate(() => window.kestrelvaneDevice?.writesDone());
        await page.reload();
        await waitUntilReady(page);
      },
    };
  }

  return {
    open,
    local,
    address: () => services.address,
  };
}
