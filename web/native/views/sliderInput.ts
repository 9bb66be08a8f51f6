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

/**
 * Follows fingers and keys. A touch belongs to the slider alone, as it does on phones: a page
 * that swipes or a sheet that drags must not move with it.
 */
export function followInput(slider: HTMLElement, track: HTMLElement, input: SliderInput) {
  const drag = (event: PointerEvent) => {
    const { left, width } = track.getBoundingClientRect();
    if (width > 0) input.onMove(() => clamp((event.clientX - left) / width));
  };
  const start = (event: PointerEvent) => {
    event.stopPropagation();
    slider.setPointerCapture(event.pointerId);
    slider.addEventListener('pointermove', drag);
    input.onStart();
    drag(event);
  };
  const end = () => {
    slider.removeEventListener('pointermove', drag);
    input.onEnd();
  };
  const press = (event: KeyboardEvent) => {
    const step = steps[event.key];
    if (!step) return;
    // The page would scroll.
    event.preventDefault();
    // Rounded: steps of a hundredth gather the dust of binary fractions.
    input.onMove((progress) => clamp(Math.round(step(progress) * 1e4) / 1e4));
  };
  const claim = (event: Event) => event.stopPropagation();

  const listening = new AbortController();
  const { signal } = listening;
  slider.addEventListener('pointerdown', start, { signal });
  slider.addEventListener('lostpointercapture', end, { signal });
  slider.addEventListener('keydown', press, { signal });
  for (const type of claimed) {
    slider.addEventListener(type, claim, { signal, passive: true });
  }
  // The browser may scroll the page up and down from here, but not take a drag along the track.
  slider.style.touchAction = 'pan-y';
  return () => listening.abort();
}
