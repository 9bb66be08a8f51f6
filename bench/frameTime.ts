import type { Page } from 'playwright-core';
import { drag } from '../e2e/touch';

const SWIPES = 12;
/**
 * How many times the list is scrolled down and up again. Once isn't enough: the slowest hundredth
 * of its frames would be only a few.
 */
const ROUNDS = 2;

/**
 * Records the page's frames from now on. Returns a function that gives the 99th percentile of their
 * durations, in milliseconds.
 */
export async function recordFrames(page: Page): Promise<() => Promise<number>> {
  const startTimes = await page.evaluateHandle(() => {
    const times: number[] = [];
    const recordFrame = (now: number) => {
      times.push(now);
      requestAnimationFrame(recordFrame);
    };
    requestAnimationFrame(recordFrame);
    return times;
  });
  return async () => {
    const starts = await startTimes.jsonValue();
    const durations = starts
      .slice(1)
      .map((start, index) => start - (starts[index] ?? start))
      .sort((a, b) => a - b);
    return durations[Math.floor(durations.length * 0.99)] ?? Number.NaN;
  };
}

/** Scrolls a list by quick swipes. Returns the frame time as `recordFrames` does. */
export async function measureFrameTime(page: Page): Promise<number> {
  const readFrameTime = await recordFrames(page);
  const low = { x: 195, y: 700 };
  const high = { x: 195, y: 200 };
  for (let round = 0; round < ROUNDS; round += 1) {
    for (let swipe = 0; swipe < SWIPES; swipe += 1) await drag(page, low, high);
    for (let swipe = 0; swipe < SWIPES; swipe += 1) await drag(page, high, low);
  }
  return readFrameTime();
}
