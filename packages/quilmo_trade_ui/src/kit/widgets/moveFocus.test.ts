/*
 * Opens a small page by simulated presses and checks whether its title gets and keeps the focus.
 * The listeners in `moveFocus.web` judge the press before the button's own handler calls
 * `moveFocusInto`.
 */
import { expect, test } from 'vitest';
import { moveFocusInto } from './moveFocus.web';

/** Presses a button that opens a page, and returns the page's title. */
async function openPage(press: PointerEventInit): Promise<HTMLElement> {
  document.body.innerHTML = '<button></button><main><h1>Settings</h1></main>';
  const button = document.querySelector('button');
  const page = document.querySelector('main');
  const title = document.querySelector('h1');
  if (!button || !page || !title) throw new Error('The page is incomplete');
  button.addEventListener('click', () => moveFocusInto(page));
  // An omitted `pressure` is 0, which tells the screen reader's press from that of a mouse.
  button.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, ...press }));
  // With a `detail` of 0, the click would count as one without a pointer, and the mouse case would
  // focus the title.
  button.dispatchEvent(new PointerEvent('click', { bubbles: true, detail: 1 }));
  // `moveFocusInto` moves the focus in a microtask, which has to run first.
  await null;
  return title;
}

test.each([
  { by: 'a finger', press: { pointerType: 'touch', pressure: 1 }, isFocused: true },
  { by: 'a screen reader in Chromium', press: { pointerType: 'mouse' }, isFocused: true },
  { by: 'a mouse', press: { pointerType: 'mouse', pressure: 0.5 }, isFocused: false },
])(
  'focuses the title of a page that was opened by $by: $isFocused',
  async ({ press, isFocused }) => {
    const title = await openPage(press);
    expect(document.activeElement === title).toBe(isFocused);
  },
);

test('a title can keep the focus while the user looks at another window, but not longer', async () => {
  const title = await openPage({ pointerType: 'touch' });
  // Browsers report that the window has lost the focus, but leave `activeElement` as it is.
  title.dispatchEvent(new FocusEvent('blur'));
  expect(title.hasAttribute('tabindex')).toBe(true);
  // Now `activeElement` changes too, so the temporary `tabindex` goes.
  title.blur();
  expect(title.hasAttribute('tabindex')).toBe(false);
});
