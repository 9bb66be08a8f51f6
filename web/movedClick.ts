const CONTROLS = 'a, button, input, textarea, [tabindex]';

const controlOf = ({ target }: Event) =>
  target instanceof Element ? target.closest(CONTROLS) : null;

/**
 * Ignores a click on a control on which the touch didn't begin. Browsers click what lies under the
 * finger at its end, so that a tap while two tabs slide would open a row of the wrong tab. Phones
 * press only what was touched first.
 */
export function ignoreMovedClicks(root: HTMLElement): void {
  let touched: { pointerId: number; control: Element | null } | undefined;
  root.addEventListener(
    'pointerdown',
    (event) => {
      touched = { pointerId: event.pointerId, control: controlOf(event) };
    },
    { capture: true, passive: true },
  );
  root.addEventListener(
    'click',
    (event) => {
      // Clicks of the keyboard and of screen readers belong to no touch.
      const isOfTouch = event instanceof PointerEvent && event.pointerId === touched?.pointerId;
      if (isOfTouch && controlOf(event) !== touched?.control) event.stopPropagation();
    },
    { capture: true },
  );
}
