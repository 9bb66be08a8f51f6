const CONTROLS = 'a, button, input, textarea, select, [tabindex]';
const UNREACHABLE = '[inert], [aria-hidden="true"]';

/**
 * The control that was pressed last. If it opened a dialog or sheet, the focus returns to it
 * afterwards. `activeElement` may be another element, because some buttons leave the focus in a
 * text field.
 */
let pressed: Element | null = null;

window.addEventListener(
  'click',
  ({ target }) => {
    pressed = target instanceof Element ? target.closest(CONTROLS) : null;
  },
  true,
);
window.addEventListener(
  'keydown',
  () => {
    pressed = null;
  },
  true,
);

/** The controls that opened the current layers, such as dialogs and sheets, the latest last. */
let openers: Element[] = [];
let openLayers = 0;

const focus = (element: Element | null | undefined): void => {
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
};

/**
 * Moves the keyboard's focus into a layer that has just opened: to the dialog, or to the title of a
 * sheet, which a screen reader then reads. The returned function gives the focus back.
 */
export function moveFocusInto(layer: HTMLElement): () => void {
  openLayers += 1;
  const opener = pressed ?? document.activeElement;
  // Ignores an `opener` inside the layer: this is a text field that has taken the focus when the
  // layer opened.
  if (opener && !layer.contains(opener)) openers.push(opener);
  if (!layer.contains(document.activeElement)) {
    const title = layer.querySelector<HTMLElement>('[role="alertdialog"], h1');
    const target = title ?? layer;
    target.tabIndex = -1;
    focus(target);
  }

  return () => {
    openLayers -= 1;
    // Gives the focus back a moment later, when the layers below are reachable again.
    queueMicrotask(() => {
      const { activeElement, body } = document;
      const isFree = !activeElement || activeElement === body || layer.contains(activeElement);
      if (isFree) {
        // If the control that opened this layer has disappeared with its sheet, the focus returns
        // to the control that opened that sheet.
        focus(
          openers.findLast(
            (each) => each.isConnected && !layer.contains(each) && !each.closest(UNREACHABLE),
          ),
        );
      }
      pressed = null;
      if (openLayers === 0) openers = [];
    });
  };
}
