const CONTROLS = 'a, button, input, textarea, [tabindex]';

const controlOf = (element: EventTarget | null) =>
  element instanceof Element ? element.closest(CONTROLS) : null;

const controlAt = ({ clientX, clientY }: PointerEvent) =>
  controlOf(document.elementFromPoint(clientX, clientY));

interface Press {
  pointerId: number;
  control: Element | null;
  /**
   * The control that was under the pointer when the press began. Screen readers may press one that
   * lies below it.
   */
  visibleControl: Element | null;
  hasMouseLeft: boolean;
}

/**
 * Ignores a click on a control on which the touch didn't begin. Browsers click what lies under the
 * finger at its end, so that a tap while two tabs slide would open a row of the wrong tab. Phones
 * press only what was touched first.
 *
 * Also ignores a click if the mouse has left the control before its button was released. In sheets,
 * whose gestures capture the pointer, browsers would click the control nevertheless. Fingers may roll
 * over its edge.
 */
export function ignoreMovedClicks(root: HTMLElement): void {
  let press: Press | undefined;
  root.addEventListener(
    'pointerdown',
    (event) => {
      press = {
        pointerId: event.pointerId,
        control: controlOf(event.target),
        visibleControl: controlAt(event),
        hasMouseLeft: false,
      };
    },
    { capture: true, passive: true },
  );
  root.addEventListener(
    'pointerup',
    (event) => {
      if (event.pointerId === press?.pointerId && event.pointerType === 'mouse') {
        press.hasMouseLeft = controlAt(event) !== press.visibleControl;
      }
    },
    { capture: true, passive: true },
  );
  root.addEventListener(
    'click',
    (event) => {
      // Clicks of the keyboard and of screen readers belong to no press.
      const isOfPress = event instanceof PointerEvent && event.pointerId === press?.pointerId;
      if (isOfPress && (press?.hasMouseLeft || controlOf(event.target) !== press?.control)) {
        event.stopPropagation();
      }
    },
    { capture: true },
  );
}
