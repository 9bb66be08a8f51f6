import type { Locator, Page } from 'playwright-core';
import { expect } from 'vitest';

interface Point {
  x: number;
  y: number;
}

const FRAME = 16;
const STEPS = 15;

/** Moves a finger over the screen, as slowly as gestures need it. */
export async function drag(
  page: Page,
  from: Point,
  to: Point,
  whileHeld?: () => Promise<unknown>,
): Promise<void> {
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: Point[]) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints });
  await send('touchStart', [from]);
  for (let step = 1; step <= STEPS; step++) {
    const share = step / STEPS;
    const x = from.x + (to.x - from.x) * share;
    const y = from.y + (to.y - from.y) * share;
    await send('touchMove', [{ x, y }]);
    await page.waitForTimeout(FRAME);
  }
  if (whileHeld) {
    await whileHeld();
    // A real finger always moves a little.
    await send('touchMove', [{ x: to.x, y: to.y + 1 }]);
  }
  await send('touchEnd', []);
  await touch.detach();
}

/** Drags from the middle of an element by a way in points. */
export async function dragBy(element: Locator, way: Point): Promise<void> {
  // Also waits until the element has come to rest.
  await element.scrollIntoViewIfNeeded();
  const box = await element.boundingBox();
  if (!box) throw new Error('The element can not be seen');
  const from = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  await drag(element.page(), from, { x: from.x + way.x, y: from.y + way.y });
}

/** Taps as an impatient finger does, and waits until a wrong second tap would show. */
export async function tapTwice(element: Locator): Promise<void> {
  const page = element.page();
  // A tap too soon would be taken for one on what has opened the page.
  await element.tap({ trial: true });
  const box = await element.boundingBox();
  for (let tap = 0; box && tap < 2; tap += 1) {
    await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
    await page.waitForTimeout(80);
  }
  await page.waitForTimeout(1000);
}

/** Waits until a field can be seen whole, and nothing lies over its middle. */
export const seenWhole = (field: Locator) =>
  expect
    .poll(() =>
      field.evaluate((element) => {
        const { left, top, bottom, width, height } = element.getBoundingClientRect();
        const shown = document.elementFromPoint(left + width / 2, top + height / 2);
        return top >= 0 && bottom <= innerHeight && element.contains(shown);
      }),
    )
    .toBe(true);

/** Android's browsers give the page what the keyboard leaves. */
export const withKeyboard = async (page: Page, act: () => Promise<unknown>) => {
  const size = page.viewportSize();
  if (!size) throw new Error('The page has no size');
  await page.setViewportSize({ ...size, height: size.height - 260 });
  await act();
  await page.setViewportSize(size);
};
