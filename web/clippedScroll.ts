/** Moved by the user's finger, as they should be. */
const scrollViews = new WeakSet<Element>();

const isScrolled = (overflow: string) => overflow === 'auto' || overflow === 'scroll';

/**
 * To bring a focused control into view, a browser also scrolls what only clips its content: pages
 * that lie side by side would stand askew for good. On a phone nothing can move them.
 */
export function preventClippedScroll(root: HTMLElement): void {
  const restore = ({ target }: Event) => {
    if (!(target instanceof HTMLElement) || scrollViews.has(target)) return;
    const { overflowX, overflowY } = getComputedStyle(target);
    if (isScrolled(overflowX) || isScrolled(overflowY)) scrollViews.add(target);
    else if (overflowX === 'hidden') target.scrollTo(0, 0);
  };
  root.addEventListener('scroll', restore, { capture: true, passive: true });
}
