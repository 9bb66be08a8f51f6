import { vi } from 'vitest';
import type { Point, TestBrowser } from './browser';

const selectors = {
  button: 'button, [role="button"]',
  field: 'input, textarea',
  option: '[role="radio"]',
  tab: '[role="tab"]',
  text: '#root :not(:has(*))',
};

type Kind = keyof typeof selectors;

export const POLLING = { timeout: 60_000, interval: 100 };

/**
 * Scrolls to the first element of a name that is neither hidden nor covered, and returns its middle
 * unless it is moving. Runs in the page.
 */
async function findMiddle(selector: string, name: string): Promise<Point | null> {
  const middleOf = (element: Element): Point => {
    const { left, top, width, height } = element.getBoundingClientRect();
    return { x: left + width / 2, y: top + height / 2 };
  };
  const pattern = new RegExp(name);
  for (const element of document.querySelectorAll<HTMLInputElement>(selector)) {
    const label = element.ariaLabel || element.placeholder || element.textContent || '';
    if (!pattern.test(label.trim()) || element.closest('[aria-hidden="true"]')) continue;
    element.scrollIntoView({ block: 'nearest' });
    const { x, y } = middleOf(element);
    if (!element.contains(document.elementFromPoint(x, y))) continue;
    for (let frame = 0; frame < 3; frame += 1) await new Promise(requestAnimationFrame);
    const later = middleOf(element);
    return later.x === x && later.y === y ? later : null;
  }
  return null;
}

/** Selects the text of the focused field, so that the next input replaces it. Runs in the page. */
function selectText() {
  const field = document.activeElement;
  if (!(field instanceof HTMLInputElement)) throw new Error('No field has the focus');
  field.select();
}

/** What a user does in the app. Each step waits until its element is visible and has stopped. */
export function createUserSteps(browser: TestBrowser) {
  const find = (kind: Kind, name: RegExp) =>
    vi.waitFor(async () => {
      const middle = await browser.run(findMiddle, selectors[kind], name.source);
      if (!middle) throw new Error(`The ${kind} ${name} isn't visible`);
      return middle;
    }, POLLING);

  const click = async (kind: Kind, name: RegExp) => browser.click(await find(kind, name));

  return {
    click,
    see: (name: RegExp) => find('text', name),
    async fill(name: RegExp, text: string) {
      await click('field', name);
      await vi.waitFor(() => browser.run(selectText), POLLING);
      await browser.type(text);
    },
  };
}
