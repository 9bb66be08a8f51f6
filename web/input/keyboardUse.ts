import { isKeyPress } from '@kestrelvane/quilmo_trade_ui/src/kit/presses/pressEvents.web';

const options = { capture: true, passive: true };

/**
 * Marks the page while the user navigates by keyboard. While the mark is set, elements that are
 * hidden from screen readers can't be focused (see page.css). Without it, touches must still reach
 * such elements, for instance a page that is sliding in.
 */
export function markKeyboardUse(): void {
  const { dataset } = document.documentElement;
  window.addEventListener(
    'keydown',
    (event) => {
      const isInText = event.target instanceof HTMLInputElement;
      if (event.key === 'Tab' || (isKeyPress(event) && !isInText)) dataset.keyboard = 'used';
    },
    options,
  );
  // The mark ends when the mouse moves: at `pointerdown` the browser has already decided what is
  // clicked.
  for (const end of ['pointermove', 'pointerdown']) {
    window.addEventListener(end, () => delete dataset.keyboard, options);
  }
  if (!CSS.supports('interactivity', 'inert')) skipHiddenElements();
}

/** Does for the Tab key what page.css can do only in Chromium. */
function skipHiddenElements() {
  const skipped = new Set<Element>();
  const restore = () => {
    for (const element of skipped) element.removeAttribute('inert');
    skipped.clear();
  };
  window.addEventListener(
    'keydown',
    ({ key }) => {
      if (key !== 'Tab') return;
      for (const element of document.querySelectorAll('[aria-hidden="true"]:not([inert])')) {
        element.setAttribute('inert', '');
        skipped.add(element);
      }
    },
    options,
  );
  for (const end of ['keyup', 'pointerdown']) window.addEventListener(end, restore, options);
}
