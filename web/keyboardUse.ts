/**
 * Marks the page while the user navigates by keyboard. Elements hidden from screen readers then
 * can't be focused (see page.css). Touches must still reach them, such as a page that is sliding
 * in.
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
