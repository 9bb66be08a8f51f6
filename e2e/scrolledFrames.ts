import type { Page } from 'playwright-core';
import { drag } from './touch';

const SWIPES = 12;
/** One round alone has so few frames that chance decides on the slowest hundredth. */
const ROUNDS = 3;

/** What 99 % of the frames took at most, in ms, while a thumb throws a list down and up again. */
export async function scrolledFrames(page: Page): Promise<number> {
  const times = await page.evaluateHandle(() => {
    const frames: number[] = [];
    const note = (now: number) => {
      frames.push(now);
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
    return frames;
  });
  const low = { x: 195, y: 700 };
  const high = { x: 195, y: 200 };
  for (let round = 0; round < ROUNDS; round += 1) {
    for (let swipe = 0; swipe < SWIPES; swipe += 1) await drag(page, low, high);
    for (let swipe = 0; swipe < SWIPES; swipe += 1) await drag(page, high, low);
  }
  const frames = await times.jsonValue();
  const lengths = frames
    .slice(1)
    .map((time, index) => time - (frames[index] ?? time))
    .sort((a, b) => a - b);
  return lengths[Math.floor(lengths.length * 0.99)] ?? Number.NaN;
}
