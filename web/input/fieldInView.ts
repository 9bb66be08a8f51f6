const isScrollable = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowY);

/**
 * Keeps the focused input visible when the keyboard covers a part of the window. Scroll views of
 * phones do so by themselves, but browsers only scroll the window, which this app never does.
 */
export function keepFieldInView(root: Node): void {
  const heights = new Map<Element, number>();
  let field: HTMLElement | undefined;

  const follow: ResizeObserverCallback = (entries) => {
    let isLower = false;
    for (const { target, contentRect } of entries) {
      // On a busy device, the keyboard may open before the first height is known.
      isLower ||= contentRect.height < (heights.get(target) ?? Number.POSITIVE_INFINITY);
      heights.set(target, contentRect.height);
    }
    if (isLower) field?.scrollIntoView({ block: 'nearest' });
  };
  const observer = new ResizeObserver(follow);

  root.addEventListener('focusin', ({ target }) => {
    if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement)) return;
    field = target;
    for (let frame = target.parentElement; frame; frame = frame.parentElement) {
      if (isScrollable(frame)) observer.observe(frame);
    }
  });
  root.addEventListener('focusout', () => {
    field = undefined;
    observer.disconnect();
    heights.clear();
  });
}
