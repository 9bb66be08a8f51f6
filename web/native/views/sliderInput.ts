const clamp = (share: number) => Math.min(1, Math.max(0, share));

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

/** What the toolkit and its gestures listen to, beside `pointerdown`. */
const claimed = [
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

/** Until a finger has gone this far it may still be about to scroll the page. */
const MIN_MOVE = 6;

/**
 * Follows fingers and keys. A touch belongs to the slider alone, as it does on phones: a page
 * that swipes or a sheet that drags must not move with it. One that scrolls the page up or down
 * changes nothing here.
 */
export function followInput(slider: HTMLElement, track: HTMLElement, input: SliderInput) {
  /** Where a finger has come down that has neither moved along the track yet nor left it. */
  let undecided: PointerEvent | undefined;

  const drag = (event: PointerEvent) => {
    if (undecided) {
      const along = Math.abs(event.clientX - undecided.clientX);
      if (along < MIN_MOVE || along <= Math.abs(event.clientY - undecided.clientY)) return;
      undecided = undefined;
    }
    const { left, width } = track.getBoundingClientRect();
    if (width > 0) input.onMove(() => clamp((event.clientX - left) / width));
  };
  const start = (event: PointerEvent) => {
    event.stopPropagation();
    slider.setPointerCapture(event.pointerId);
    slider.addEventListener('pointermove', drag);
    input.onStart();
    undecided = event.pointerType === 'touch' ? event : undefined;
    drag(event);
  };
  const tap = (event: PointerEvent) => {
    if (!undecided) return;
    const way = Math.hypot(event.clientX - undecided.clientX, event.clientY - undecided.clientY);
    undecided = undefined;
    if (way < 2 * MIN_MOVE) drag(event);
  };
  const end = () => {
    slider.removeEventListener('pointermove', drag);
    undecided = undefined;
    input.onEnd();
  };
  const press = (event: KeyboardEvent) => {
    const step = steps[event.key];
    if (!step) return;
    // The page would scroll.
    event.preventDefault();
    // Rounded: steps of a hundredth add up floating-point errors.
    input.onMove((progress) => clamp(Math.round(step(progress) * 1e4) / 1e4));
  };
  const claim = (event: Event) => event.stopPropagation();

  const abortController = new AbortController();
  const { signal } = abortController;
  slider.addEventListener('pointerdown', start, { signal });
  slider.addEventListener('pointerup', tap, { signal });
  slider.addEventListener('lostpointercapture', end, { signal });
  slider.addEventListener('keydown', press, { signal });
  for (const type of claimed) {
    slider.addEventListener(type, claim, { signal, passive: true });
  }
  // The browser may scroll the page up and down from here, but not take a drag along the track.
  slider.style.touchAction = 'pan-y';
  return () => abortController.abort();
}
