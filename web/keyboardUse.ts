/**
 * Marks the page while the user navigates by keyboard. While the mark is set, elements that are
 * hidden from screen readers can't be focused (see page.css). Without it, touches must still reach
 * such elements, for instance a page that is sliding in.
 */
export function markKeyboardUse(root: HTMLElement): void {
  const { dataset } = root;
  const options = { capture: true, passive: true };
  window.addEventListener(
    'keydown',
    ({ key }) => {
      if (key === 'Tab') dataset.keyboard = 'used';
    },
    options,
  );
  window.addEventListener('pointerdown', () => delete dataset.keyboard, options);
}
