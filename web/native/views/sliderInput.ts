import { isMainPress, isStillPressed } from '../../input/pressedButton';

const clamp = (progress: number) => Math.min(1, Math.max(0, progress));

const steps: Partial<Record<string, (progress: number) => number>> = {
  ArrowRight: (progress) => progress + 0.01,
  ArrowUp: (progress) => progress + 0.01,
  ArrowLeft: (progress) => progress - 0.01,
  ArrowDown: (progress) => progress - 0.01,
  PageUp: (progress) => progress + 0.1,
  PageDown: (progress) => progress - 0.1,
  Home: () => 0,
  End: () => 1,
};

/**
 * The other events, beside `pointerdown`, by which react-native-web and gestures follow a touch.
 * The slider stops them, so that nothing else moves with it.
 */
const otherEvents = [
  'mousedown',
  'mousemove',
  'mouseup',
  'touchstart',
  'touchmove',
  'touchend',
  'touchcancel',
];

interface SliderInput {
  onStart(): void;
  onMove(change: (progress: number) => number): void;
  onEnd(): void;
}

/**
 * The pixels that a finger must move sideways to drag the slider. Before, it may still begin to
 * scroll the page.
 */
const MIN_MOVE = 6;

/**
 * Moves the slider by fingers and keys. As on phones, only the slider receives the touch, so that
 * no page swipes and no sheet moves with it. A touch that scrolls the page up or down changes
 * nothing.
 */
export function followInput(slider: HTMLElement, track: HTMLElement, input: SliderInput) {
  /** The start of a touch that may still become a drag, a tap or a scroll. */
  let undecidedTouch: PointerEvent | undefined;

  const drag = (event: PointerEvent) => {
    if (undecidedTouch) {
      const horizontal = Math.abs(event.clientX - undecidedTouch.clientX);
      const vertical = Math.abs(event.clientY - undecidedTouch.clientY);
      if (horizontal < MIN_MOVE || horizontal <= vertical) return;
      undecidedTouch = undefined;
    }
    const { left, width } = track.getBoundingClientRect();
    if (width > 0) input.onMove(() => clamp((event.clientX - left) / width));
  };
  const move = (event: PointerEvent) => {
    if (isStillPressed(event)) drag(event);
    else slider.releasePointerCapture(event.pointerId);
  };
  const start = (event: PointerEvent) => {
    if (!isMainPress(event)) return;
    event.stopPropagation();
    slider.setPointerCapture(event.pointerId);
    slider.addEventListener('pointermove', move);
    input.onStart();
    undecidedTouch = event.pointerType === 'touch' ? event : undefined;
    drag(event);
  };
  const tap = (event: PointerEvent) => {
    if (!undecidedTouch) return;
    const distance = Math.hypot(
      event.clientX - undecidedTouch.clientX,
      event.clientY - undecidedTouch.clientY,
    );
    undecidedTouch = undefined;
    if (distance < 2 * MIN_MOVE) drag(event);
  };
  const end = () => {
    slider.removeEventListener('pointermove', move);
    undecidedTouch = undefined;
    input.onEnd();
  };
  const press = (event: KeyboardEvent) => {
    const step = steps[event.key];
    if (!step) return;
    // Prevents the key from scrolling the page.
    event.preventDefault();
    // Rounds the progress, because steps of 0.01 add up floating-point errors.
    input.onMove((progress) => clamp(Math.round(step(progress) * 1e4) / 1e4));
  };
  const stopPropagation = (event: Event) => event.stopPropagation();
  // If text around the slider is selected, the browser would drag that text instead of the thumb.
  const preventTextDrag = (event: DragEvent) => event.preventDefault();

  const abortController = new AbortController();
  const { signal } = abortController;
  slider.addEventListener('pointerdown', start, { signal });
  slider.addEventListener('pointerup', tap, { signal });
  slider.addEventListener('lostpointercapture', end, { signal });
  slider.addEventListener('keydown', press, { signal });
  slider.addEventListener('dragstart', preventTextDrag, { signal });
  for (const type of otherEvents) {
    slider.addEventListener(type, stopPropagation, { signal, passive: true });
  }
  // Lets the browser scroll the page vertically when a touch begins here, but not horizontally:
  // such drags move the slider.
  slider.style.touchAction = 'pan-y';
  return () => abortController.abort();
}
