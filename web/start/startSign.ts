/**
 * Removes the sign with the app's name, which `index.html` shows while the app loads, as soon as the
 * app draws a screen. Its first rendering has only the background: it still reads which tab to open.
 */
export function removeStartSign(root: HTMLElement): void {
  const observer = new MutationObserver(() => {
    if (!root.querySelector('[role], iframe')) return;
    document.querySelector('.phone-start')?.remove();
    observer.disconnect();
  });
  observer.observe(root, { childList: true, subtree: true });
}
