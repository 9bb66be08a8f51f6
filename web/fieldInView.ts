const isScrolled = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowY);

/**
 * Keeps the field in use in view when the keyboard takes a part of the window. The scroll views of
 * phones do so by themselves; browsers care only for the window, which this app never scrolls.
 */
export function keepFieldInView(root: Node): void {
  const heights = new Map<Element, number>();
  let field: HTMLElement | undefined;

  const follow: ResizeObserverCallback = (entries) => {
    let isLower = false;
    for (const { target, contentRect } of entries) {
      isLower ||= contentRect.height < (heights.get(target) ?? 0);
      heights.set(target, contentRect.height);
    }
    if (isLower) field?.scrollIntoView({ block: 'nearest' });
  };
  const observer = new ResizeObserver(follow);

  root.addEventListener('focusin', ({ target }) => {
    if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement)) return;
    field = target;
    for (let frame = target.parentElement; frame; frame = frame.parentElement) {
      if (isScrolled(frame)) observer.observe(frame);
    }
  });
  root.addEventListener('focusout', () => {
    field = undefined;
    observer.disconnect();
    heights.clear();
  });
}
