import { isKeyPress } from '@kestrelvane/quilmo_trade_ui/src/kit/widgets/keyPresses.web';

/** Controls with an own use for these keys. */
const KEY_USERS = 'input, textarea, select, video, iframe';
const LINE_HEIGHT = 40;

function canScroll(element: Element): boolean {
  const isScrollable = /auto|scroll/.test(getComputedStyle(element).overflowY);
  return isScrollable && element.scrollHeight > element.clientHeight;
}

function findScrollView(inside: Element | null): Element | undefined {
  for (let element = inside; element; element = element.parentElement) {
    if (canScroll(element)) return element;
  }
}

/** How far a key scrolls in browsers. */
function distanceOf({ key, shiftKey }: KeyboardEvent, view: Element): number {
  const page = view.clientHeight * 0.875;
  switch (key) {
    case 'ArrowDown':
      return LINE_HEIGHT;
    case 'ArrowUp':
      return -LINE_HEIGHT;
    case 'PageDown':
      return page;
    case 'PageUp':
      return -page;
    case ' ':
      return shiftKey ? -page : page;
    case 'End':
      return view.scrollHeight;
    case 'Home':
      return -view.scrollHeight;
    default:
      return 0;
  }
}

/**
 * Lets the keys scroll a page that has just opened. Browsers scroll only what surrounds the focus or
 * the last click: a title outside of the list, or something on the page before.
 */
export function scrollByKeys(): void {
  let clicked: Element | null = null;
  window.addEventListener(
    'pointerdown',
    ({ target }) => {
      clicked = target instanceof Element ? target : null;
    },
    { capture: true, passive: true },
  );
  window.addEventListener('keydown', (event) => {
    const hasModifier = event.ctrlKey || event.altKey || event.metaKey;
    if (event.defaultPrevented || hasModifier || isKeyPress(event)) return;
    const { activeElement, body } = document;
    if (activeElement?.matches(KEY_USERS)) return;
    const origin = activeElement === body ? clicked : activeElement;
    if (!origin?.closest('[aria-hidden="true"]') && findScrollView(origin)) return;
    const view = findScrollView(document.elementFromPoint(innerWidth / 2, innerHeight * 0.6));
    view?.scrollBy({ top: distanceOf(event, view), behavior: 'smooth' });
  });
}
