/**
 * Marks the page while the keyboard moves through it. What a screen reader skips is then out of
 * reach (see page.css); a finger may touch a page that is still coming in from the side.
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
