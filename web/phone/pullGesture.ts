interface Pull {
  /**
   * Called while a finger pulls the list. `distance` is how far the list is pulled beyond its top,
   * in pixels; 0 when the finger is lifted.
   */
  onPull(distance: number): void;
  onRefresh(): void;
}

/**
 * How far the list must be pulled to refresh it, in pixels. A wheel must turn further, so that a
 * single notch does nothing.
 */
export const PULL_DISTANCE = 80;
const WHEEL_DISTANCE = 300;
/**
 * The pixels that a finger must move to pull the list. A shorter movement may still become a tap or
 * a horizontal swipe.
 */
const MIN_MOVE = 8;
/** A new movement of the wheel begins after a pause of this many milliseconds. */
const WHEEL_PAUSE_MS = 200;

/** Detects when a list is pulled down beyond its top, by a finger or a wheel. */
export function followPull(frame: HTMLElement, pull: Pull): () => void {
  const isAtTop = () => (frame.firstElementChild?.scrollTop ?? 0) <= 0;

  let start: Touch | undefined;
  let distance = 0;

  const touch = ({ touches }: TouchEvent) => {
    start = touches.length === 1 && isAtTop() ? touches[0] : undefined;
  };
  const move = ({ touches: [finger] }: TouchEvent) => {
    if (!start || !finger) return;
    const down = finger.clientY - start.clientY;
    if (distance === 0) {
      const sideways = Math.abs(finger.clientX - start.clientX);
      if (Math.max(Math.abs(down), sideways) < MIN_MOVE) return;
      if (down < sideways) {
        start = undefined;
        return;
      }
    }
    distance = Math.max(1, down);
    pull.onPull(distance);
  };
  const letGo = ({ type }: TouchEvent) => {
    if (distance === 0) return;
    const isFarEnough = distance >= PULL_DISTANCE && type === 'touchend';
    start = undefined;
    distance = 0;
    pull.onPull(0);
    if (isFarEnough) pull.onRefresh();
  };

  let turned = 0;
  let lastTurn = Number.NEGATIVE_INFINITY;
  const turn = ({ deltaY, timeStamp }: WheelEvent) => {
    // Counts only movements of the wheel that begin at the top: a scroll that just reaches the top
    // must not refresh the list.
    if (timeStamp - lastTurn > WHEEL_PAUSE_MS) turned = isAtTop() ? 0 : Number.NEGATIVE_INFINITY;
    lastTurn = timeStamp;
    const before = turned;
    turned -= deltaY;
    if (before < WHEEL_DISTANCE && turned >= WHEEL_DISTANCE) pull.onRefresh();
  };

  const abortController = new AbortController();
  const options = { signal: abortController.signal, passive: true };
  frame.addEventListener('touchstart', touch, options);
  frame.addEventListener('touchmove', move, options);
  frame.addEventListener('touchend', letGo, options);
  frame.addEventListener('touchcancel', letGo, options);
  frame.addEventListener('wheel', turn, options);
  return () => abortController.abort();
}
