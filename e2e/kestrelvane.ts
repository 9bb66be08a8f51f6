import { fileURLToPath } from 'node:url';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { chromiumFlags, findChromium } from '../scripts/lib/chromium.js';
import { type RunningServices, startServices } from '../services';
import type { KestrelvaneDevice } from '../web/deviceHandle';

/** What the browser opens in place of the product. */
interface ServedPage {
  /** Of the built page, beside this one's own folder. */
  folder: string;
  /** Waits until the page can be used. */
  stands(page: Page): Promise<unknown>;
}

export interface PhoneOptions {
  /** Of a page other than the first, such as "kit.html?part=inputs". */
  address?: string;
  /** Starts signed in as this account of the local services. */
  account?: string;
  size?: { width: number; height: number };
  dark?: boolean;
  os?: 'android' | 'ios';
  locale?: string;
  /** Errors of the page that this test provokes, and that do not fail it. */
  expected?: RegExp;
}

export interface Phone {
  page: Page;
  /** Does something to the phone from outside: `phone.device((device) => device.back())`. */
  device<T>(act: (device: KestrelvaneDevice) => T | Promise<T>): Promise<T>;
  /** Loads the app anew, as after the phone has ended it. */
  restart(): Promise<void>;
}

export interface Kestrelvane {
  open(options?: PhoneOptions): Promise<Phone>;
  /** A call of the local services' own test interface. */
  local(method: 'GET' | 'POST' | 'DELETE', path: string, body?: unknown): Promise<unknown>;
  address(): string;
}

/** `SLOWDOWN=3 npm test -- e2e` shows what fails on a machine that is three times as slow. */
const slowdown = Number(process.env.SLOWDOWN ?? 1);

const product: ServedPage = {
  folder: `../.cache/${process.env.APP_BUILD || 'app'}`,
  stands: (page) => page.getByRole('tab').first().waitFor(),
};

/**
 * The running product for one test file: services and browser of its own. A test fails on any
 * error that reaches the page and on any breach of the content policy. `flags` are the browser's.
 */
export function useKestrelvane(
  { folder, stands }: ServedPage = product,
  flags: readonly string[] = [],
): Kestrelvane {
  let services: RunningServices;
  let browser: Browser;
  let contexts: BrowserContext[] = [];
  let errors: string[] = [];

  beforeAll(async () => {
    services = await startServices({
      port: 0,
      appFolder: fileURLToPath(new URL(folder, import.meta.url)),
      quiet: true,
    });
    browser = await chromium.launch({
      executablePath: findChromium(),
      args: [...chromiumFlags, ...flags],
    });
  });

  afterEach(async () => {
    await Promise.all(contexts.map((context) => context.close()));
    contexts = [];
    const found = errors;
    errors = [];
    await local('POST', 'reset');
    expect(found, 'errors that reached the page').toEqual([]);
  });

  afterAll(async () => {
    await browser?.close();
    await services?.close();
  });

  async function local(method: string, path: string, body?: unknown): Promise<unknown> {
    const answer = await fetch(`${services.address}/local/${path}`, {
      method,
      headers: { 'Content-Type': 'application/json' },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    const text = await answer.text();
    if (!answer.ok) throw new Error(`/local/${path} answers ${answer.status}: ${text}`);
    return text ? JSON.parse(text) : undefined;
  }

  async function open(options: PhoneOptions = {}): Promise<Phone> {
    const context = await browser.newContext({
      viewport: options.size ?? { width: 390, height: 844 },
      deviceScaleFactor: 2,
      hasTouch: true,
      isMobile: true,
      locale: options.locale ?? 'en-US',
    });
    contexts.push(context);
    const page = await context.newPage();
    if (slowdown > 1) {
      const processor = await context.newCDPSession(page);
      await processor.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    }
    const note = (text: string) => {
      if (!options.expected?.test(text)) errors.push(text);
    };
    // What is thrown may be a plain record, without a stack.
    page.on('pageerror', (error) => note(error.stack || `${error.name}: ${error.message}`));
    page.on('console', (message) => {
      // The app writes nothing to the console: what stands there comes from the browser itself.
      if (/Content Security Policy/i.test(message.text())) note(message.text());
    });

    const address = new URL(options.address ?? '', services.address);
    if (options.os) address.searchParams.set('os', options.os);
    await page.goto(address.href);
    await stands(page);

    const phone: Phone = {
      page,
      device: async (act) => {
        const handle = await page.evaluateHandle(() => window.kestrelvaneDevice);
        return (await handle.evaluate(act as never)) as never;
      },
      restart: async () => {
        await page.evaluate(() => window.kestrelvaneDevice?.writesDone());
        await page.reload();
        await stands(page);
      },
    };
    if (options.dark) {
      await page.evaluate(() =>
        localStorage.setItem('kestrelvane.personalized_night_mode', 'true'),
      );
    }
    if (options.account) {
      const loaded = page.waitForEvent('load');
      await page.evaluate((account) => {
        void window.kestrelvaneDevice.startSession(account);
      }, options.account);
      await loaded;
      await stands(page);
    } else if (options.dark) {
      await phone.restart();
    }
    return phone;
  }

  return {
    open,
    local,
    address: () => services.address,
  };
}
