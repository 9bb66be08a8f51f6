import type { CDPSession, Locator, Page } from 'playwright-core';
import { expect } from 'vitest';

export interface Point {
  x: number;
  y: number;
}

const FRAME_MS = 16;
const DRAG_STEPS = 15;
const FLICK_STEPS = 4;

async function moveFinger(
  page: Page,
  from: Point,
  to: Point,
  steps: number,
  beforeRelease?: () => Promise<unknown>,
): Promise<void> {
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: Point[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  await send('touchStart', [from]);
  for (let step = 1; step <= steps; step++) {
    const fraction = step / steps;
    const x = from.x + (to.x - from.x) * fraction;
    const y = from.y + (to.y - from.y) * fraction;
    await send('touchMove', [{ x, y }]);
    await page.waitForTimeout(FRAME_MS);
  }
  if (beforeRelease) {
    await beforeRelease();
    // Move the finger a little before it is lifted, since a real finger never rests entirely.
    await send('touchMove', [{ x: to.x, y: to.y + 1 }]);
  }
  await send('touchEnd', []);
  await touch.detach();
}

/** Moves a finger over the screen, slowly enough for the app to recognise a drag or swipe. */
export const drag = (
  page: Page,
  from: Point,
  to: Point,
  beforeRelease?: () => Promise<unknown>,
): Promise<void> => moveFinger(page, from, to, DRAG_STEPS, beforeRelease);

/** Scrolls like an impatient user: the finger is lifted after a few frames. */
export const flick = (page: Page, from: Point, to: Point): Promise<void> =>
  moveFinger(page, from, to, FLICK_STEPS);

/** Drags an element from its middle by a distance in CSS pixels. */
export async function dragBy(element: Locator, distance: Point): Promise<void> {
  // Scroll to the element. This also waits until the element has stopped moving.
  await element.scrollIntoViewIfNeeded();
  const box = await element.boundingBox();
  if (!box) throw new Error('The element is not visible');
  const from = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  await drag(element.page(), from, { x: from.x + distance.x, y: from.y + distance.y });
}

/** Drags the mouse from the middle of an element, as users do to mark text. */
export async function dragMouse(
  element: Locator,
  distance: Point,
  beforeRelease?: () => Promise<unknown>,
): Promise<void> {
  const { mouse } = element.page();
  const { x, y } = await findTouchPoint(element);
  await mouse.move(x, y);
  await mouse.down();
  await mouse.move(x + distance.x, y + distance.y, { steps: DRAG_STEPS });
  await beforeRelease?.();
  await mouse.up();
}

/** Returns how far the page is scrolled: the largest `scrollTop` of all its elements. */
export const readScrollTop = (page: Page) =>
  page.evaluate(() =>
    Math.max(...Array.from(document.querySelectorAll('*'), ({ scrollTop }) => scrollTop)),
  );

/** Finds the middle of an element once the app reacts to taps on it. */
export async function findTouchPoint(element: Locator): Promise<Point> {
  // The app ignores taps right after a page has opened.
  await element.tap({ trial: true });
  const box = await element.boundingBox();
  if (!box) throw new Error('The element is not visible');
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/**
 * Sends touches in one go, each with the points that the fingers touch from then on. On a busy
 * machine, a touch that waits for the response to the last one would come too late to be quick.
 */
export async function sendTouches(browser: CDPSession, touches: Point[][]): Promise<void> {
  const events = touches.map((touchPoints) =>
    browser.send('Input.dispatchTouchEvent', {
      type: touchPoints.length > 0 ? 'touchStart' : 'touchEnd',
      touchPoints,
    }),
  );
  await Promise.all(events);
}

/** Taps an element several times in quick succession. */
export async function tapQuickly(element: Locator, times: number): Promise<void> {
  const point = await findTouchPoint(element);
  const browser = await element.page().context().newCDPSession(element.page());
  await sendTouches(browser, Array.from({ length: times }, () => [[point], []]).flat());
}

/**
 * Taps in the place of an element again and again, by default ten times a second, so that the app can
 * react between two taps. Doesn't wait for the page: on a busy machine, the next tap would come too
 * late to be one of an impatient user.
 */
export async function tapRepeatedly(element: Locator, times: number, pauseMs = 100): Promise<void> {
  const page = element.page();
  const point = await findTouchPoint(element);
  const browser = await page.context().newCDPSession(page);
  const taps: Promise<void>[] = [];
  for (let tap = 0; tap < times; tap += 1) {
    taps.push(sendTouches(browser, [[point], []]));
    await page.waitForTimeout(pauseMs);
  }
  await Promise.all(taps);
}

/** Taps an element twice, and waits until a wrong effect of the second tap would show. */
export async function tapTwice(element: Locator): Promise<void> {
  await tapQuickly(element, 2);
  await element.page().waitForTimeout(1000);
}

/**
 * Taps a button until `result` is visible. On a busy machine, a tap can come right after a page has
 * opened or a row has moved, when the app ignores taps.
 */
export const tapUntilVisible = (button: Locator, result: Locator): Promise<void> =>
  expect
    .poll(async () => {
      await button.tap({ timeout: 5000 }).catch(() => {});
      await result.waitFor({ timeout: 5000 }).catch(() => {});
      return result.isVisible();
    })
    .toBe(true);

/**
 * Waits for `result`, whose script could not be loaded at first. Chromium up to version 153 never
 * requests such a script again, so the app reloads the page there, and the user opens it again.
 */
export async function waitOrReopen(result: Locator, reopen: () => Promise<unknown>): Promise<void> {
  const page = result.page();
  await Promise.race([result.waitFor(), page.waitForEvent('load')]);
  if (await result.isVisible()) return;
  await page.getByRole('tab').first().waitFor();
  await reopen();
  await result.waitFor();
}

/**
 * Taps an element that starts a request, and goes on tapping there, like an impatient user, until a
 * moment after the progress overlay has disappeared.
 */
export async function tapWhileBusy(element: Locator): Promise<void> {
  const page = element.page();
  const spinner = page.getByRole('status', { name: 'Loading' });
  const { x, y } = await findTouchPoint(element);
  const tap = async () => {
    await page.touchscreen.tap(x, y);
    await page.waitForTimeout(80);
  };
  await tap();
  await spinner.waitFor();
  while (await spinner.isVisible()) await tap();
  for (let taps = 0; taps < 5; taps += 1) await tap();
}

/**
 * Watches the place of a button until this button, or another element, disappears by itself. The
 * returned function waits until then, and returns the name of the button that a tap at this place
 * would press a moment later, or "" for none.
 */
export async function watchPlaceOf(
  button: Locator,
  disappearing: Locator = button,
): Promise<() => Promise<string>> {
  await button.scrollIntoViewIfNeeded();
  const other = await disappearing.elementHandle();
  const watch = await button.evaluateHandle((element, other) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    const findPressed = async () => {
      while (other?.isConnected) await new Promise(requestAnimationFrame);
      // The page learns only in the next frame that it has scrolled by itself.
      for (let frame = 0; frame < 2; frame += 1) await new Promise(requestAnimationFrame);
      const touched = document.elementFromPoint(left + width / 2, top + height / 2);
      const pressed = touched?.closest('[role="button"]');
      return pressed?.ariaLabel ?? pressed?.textContent ?? '';
    };
    return { pressed: findPressed() };
  }, other);
  return () => watch.evaluate(({ pressed }) => pressed);
}

/** Waits until an element is in view from top to bottom, and nothing covers its middle. */
export const expectFullyVisible = (locator: Locator) =>
  expect
    .poll(() =>
      locator.evaluate((element) => {
        const { left, top, bottom, width, height } = element.getBoundingClientRect();
        const topmost = document.elementFromPoint(left + width / 2, top + height / 2);
        const isInView = top >= 0 && bottom <= innerHeight;
        return isInView && element.contains(topmost);
      }),
    )
    .toBe(true);

/**
 * Runs `act` while the keyboard seems to be open: the page is smaller by the keyboard's height, as
 * on Android.
 */
export const withKeyboard = async (page: Page, act: () => Promise<unknown>) => {
  const size = page.viewportSize();
  if (!size) throw new Error('The page has no size');
  await page.setViewportSize({ ...size, height: size.height - 260 });
  await act();
  await page.setViewportSize(size);
};

/**
 * Enters a text into the focused field with an input method, such as a Japanese keyboard: until the
 * user has committed the text, each key replaces it. Without `isCommitted`, the user cancels it.
 */
export async function compose(page: Page, text: string, isCommitted = true): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  const replaceWith = (composed: string) =>
    browser.send('Input.imeSetComposition', {
      text: composed,
      selectionStart: composed.length,
      selectionEnd: composed.length,
    });
  for (let length = 1; length <= text.length; length++) await replaceWith(text.slice(0, length));
  if (isCommitted) await browser.send('Input.insertText', { text });
  else await replaceWith('');
  await browser.detach();
}
