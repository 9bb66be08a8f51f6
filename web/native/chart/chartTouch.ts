import type { Chart, Crosshair } from 'klinecharts';

/**
 * The pixels that a finger must move to scroll the chart or the page. A shorter movement may still
 * become a tap or a long press.
 */
const MIN_MOVE = 6;
const LONG_PRESS_MS = 400;

type Gesture = 'undecided' | 'page' | 'scroll' | 'pinch' | 'crosshair';

const distanceBetween = ([a, b]: Touch[]): number =>
  a && b ? Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY) : 0;

/**
 * Handles touches before the library, which would never let the page scroll. Moving up or down
 * scrolls the page, sideways the chart; two fingers zoom, and a long press shows the crosshair.
 */
export function followTouches(chart: Chart, box: HTMLElement, canMove: () => boolean): () => void {
  let gesture: Gesture = 'page';
  let start = { x: 0, y: 0 };
  let lastX = 0;
  let fingerDistance = 0;
  let longPressTimer: ReturnType<typeof setTimeout> | undefined;

  const positionOf = ({ clientX, clientY }: Touch) => {
    const { left, top } = box.getBoundingClientRect();
    return { x: clientX - left, y: clientY - top };
  };

  /**
   * Shows the crosshair at a point of the chart. The library expects `y` relative to the pane under
   * the finger.
   */
  const showCrosshair = ({ x, y }: { x: number; y: number }): void => {
    const panes = [chart.getPaneOptions()].flat();
    const found = panes.find((pane) => {
      const size = pane && chart.getSize(pane.id, 'main');
      return size && y >= size.top && y < size.top + size.height;
    });
    const size = found && chart.getSize(found.id, 'main');
    if (size) {
      chart.executeAction('onCrosshairChange', { x, y: y - size.top, paneId: found.id });
    }
  };
  // Hides the crosshair by passing `undefined`, which the library's types don't allow.
  const hideCrosshair = () =>
    chart.executeAction('onCrosshairChange', undefined as unknown as Crosshair);

  const onStart = (event: TouchEvent): void => {
    event.stopPropagation();
    clearTimeout(longPressTimer);
    hideCrosshair();
    const touches = [...event.touches];
    const [first] = touches;
    if (touches.length === 2) {
      gesture = canMove() ? 'pinch' : 'page';
      fingerDistance = distanceBetween(touches);
      return;
    }
    if (!first || touches.length > 2) return;
    gesture = 'undecided';
    start = positionOf(first);
    lastX = start.x;
    longPressTimer = setTimeout(() => {
      gesture = 'crosshair';
      showCrosshair(start);
    }, LONG_PRESS_MS);
  };

  const onMove = (event: TouchEvent): void => {
    event.stopPropagation();
    const touches = [...event.touches];
    const [first] = touches;
    if (!first) return;
    const { x, y } = positionOf(first);
    if (gesture === 'undecided') {
      const [horizontal, vertical] = [Math.abs(x - start.x), Math.abs(y - start.y)];
      if (Math.max(horizontal, vertical) < MIN_MOVE) return;
      clearTimeout(longPressTimer);
      gesture = horizontal > vertical && canMove() ? 'scroll' : 'page';
    }
    if (gesture === 'page') return;
    if (event.cancelable) event.preventDefault();
    if (gesture === 'scroll') {
      chart.scrollByDistance(x - lastX);
      lastX = x;
    } else if (gesture === 'crosshair') {
      showCrosshair({ x, y });
    } else if (touches[1]) {
      const next = distanceBetween(touches);
      const middle = (x + positionOf(touches[1]).x) / 2;
      if (fingerDistance > 0 && next > 0)
        chart.zoomAtCoordinate(next / fingerDistance, { x: middle, y: 0 });
      fingerDistance = next;
    }
  };

  const onEnd = (event: TouchEvent): void => {
    event.stopPropagation();
    clearTimeout(longPressTimer);
    const [remaining] = event.touches;
    if (gesture === 'pinch' && remaining) {
      // When one of two fingers is lifted, the remaining one continues to scroll.
      gesture = 'scroll';
      lastX = positionOf(remaining).x;
    }
  };

  const onWheel = (event: WheelEvent): void => event.stopPropagation();

  const abortController = new AbortController();
  const options = { signal: abortController.signal, capture: true, passive: false };
  box.addEventListener('touchstart', onStart, options);
  box.addEventListener('touchmove', onMove, options);
  box.addEventListener('touchend', onEnd, options);
  box.addEventListener('touchcancel', onEnd, options);
  box.addEventListener('wheel', onWheel, options);
  return () => {
    clearTimeout(longPressTimer);
    abortController.abort();
  };
}
