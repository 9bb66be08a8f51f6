interface Pull {
  /**
   * How far the finger has pulled the list beyond its top, in pixels; 0 when the finger is lifted.
   */
  onPull(distance: number): void;
  onRefresh(): void;
}

/**
 * Pixels after which a pull refreshes the list. A wheel needs more, so that a single notch does
 * nothing.
 */
export const PULL_DISTANCE = 80;
const WHEEL_DISTANCE = 300;
/** Pixels. A shorter movement may still become a tap or a horizontal swipe. */
const MIN_MOVE = 8;
/** Milliseconds after which turning the wheel is a new movement. */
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
    // Only a movement that begins at the top can refresh: a scroll that reaches the top ends there.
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
