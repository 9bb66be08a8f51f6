const CONTROLS = 'a, button, input, textarea, [tabindex]';

const controlOf = (element: EventTarget | null) =>
  element instanceof Element ? element.closest(CONTROLS) : null;

const controlAt = ({ clientX, clientY }: PointerEvent) =>
  controlOf(document.elementFromPoint(clientX, clientY));

interface Touch {
  pointerId: number;
  control: Element | null;
  /** What lies under the pointer. For presses of screen readers, this may be another control. */
  controlBelow: Element | null;
  hasLeft: boolean;
}

/**
 * Ignores a click on a control on which the touch didn't begin. Browsers click what lies under the
 * finger at its end, so that a tap while two tabs slide would open a row of the wrong tab. Phones
 * press only what was touched first.
 *
 * Also ignores a click if the finger or mouse has left the control before the end. In sheets, whose
 * gestures capture the pointer, browsers would click the control nevertheless.
 */
export function ignoreMovedClicks(root: HTMLElement): void {
  let touch: Touch | undefined;
  root.addEventListener(
    'pointerdown',
    (event) => {
      touch = {
        pointerId: event.pointerId,
        control: controlOf(event.target),
        controlBelow: controlAt(event),
        hasLeft: false,
      };
    },
    { capture: true, passive: true },
  );
  root.addEventListener(
    'pointerup',
    (event) => {
      if (event.pointerId === touch?.pointerId) {
        touch.hasLeft = controlAt(event) !== touch.controlBelow;
      }
    },
    { capture: true, passive: true },
  );
  root.addEventListener(
    'click',
    (event) => {
      // Clicks of the keyboard and of screen readers belong to no touch.
      const isOfTouch = event instanceof PointerEvent && event.pointerId === touch?.pointerId;
      if (isOfTouch && (touch?.hasLeft || controlOf(event.target) !== touch?.control)) {
        event.stopPropagation();
      }
    },
    { capture: true },
  );
}
