import type { Locator, Page } from 'playwright-core';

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
    // No finger holds quite still.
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
