/** The elements that the user can scroll. */
const scrollViews = new WeakSet<Element>();

const isScrollable = (overflow: string) => overflow === 'auto' || overflow === 'scroll';

/**
 * Undoes the scrolling of elements that only clip their content. Browsers scroll such elements,
 * too, to show a focused control: pages side by side would stay shifted, which can't happen on a
 * phone.
 */
export function preventClippedScroll(root: HTMLElement): void {
  const restore = ({ target }: Event) => {
    if (!(target instanceof HTMLElement) || scrollViews.has(target)) return;
    const { overflowX, overflowY } = getComputedStyle(target);
    if (isScrollable(overflowX) || isScrollable(overflowY)) scrollViews.add(target);
    else if (overflowX === 'hidden') target.scrollTo(0, 0);
  };
  root.addEventListener('scroll', restore, { capture: true, passive: true });
}
