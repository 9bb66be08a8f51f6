import { ignoreKeyPresses, isTextField } from '../presses/pressEvents.web';

const CONTROLS = 'a, button, input, textarea, select, [tabindex="0"]';
const HIDDEN = '[inert], [aria-hidden="true"]';
/**
 * The elements that tell the user where they are: the name of a dialog or page, the selected tab, or
 * the first entry of a menu.
 */
const TITLES = '[role="alertdialog"], h1, [role="tab"][aria-selected="true"], [role="menuitem"]';

/** A page, drawer, sheet or dialog. */
interface Layer {
  element: HTMLElement;
  opener: Opener;
}

interface Opener {
  control: Element | null;
  /** False if the user has clicked the control, and it has left the focus where it was. */
  hadFocus: boolean;
  /** The layer that contains the control. It may have closed since. */
  layer?: Layer;
}

/** From the lowest to the topmost. */
const openLayers: Layer[] = [];

const isReachable = (element: Element): boolean => element.isConnected && !element.closest(HIDDEN);

/** Without a control, returns only the topmost layer. */
function openerOf(control: Element | null): Opener {
  const isInside = ({ element }: Layer) => !control || element.contains(control);
  const hadFocus = control === document.activeElement;
  return { control, hadFocus, layer: openLayers.findLast(isInside) };
}

export const focusedControl = (): Element | null =>
  document.activeElement === document.body ? null : document.activeElement;

/**
 * Whether the user works with a mouse. Then nothing gets the focus that they haven't clicked: it has
 * no visible ring, and the next key would press it.
 */
let usesMouse = false;

export const isMouseUsed = (): boolean => usesMouse;

/**
 * Chromium reports the presses of screen readers as those of a mouse, but without pressure. Some
 * versions of Safari never report any pressure, but count the clicks in `detail`.
 */
const isMousePress = ({ pointerType, pressure, detail }: PointerEvent): boolean =>
  pointerType === 'mouse' && (pressure > 0 || detail > 0);

/**
 * The control that was pressed last, unless by a key. If it opens a layer, the focus returns to it
 * afterwards. `activeElement` may be another element, because some buttons leave the focus in a text
 * field.
 */
let pressed: Opener | undefined;

window.addEventListener(
  'pointerdown',
  (event) => {
    usesMouse = isMousePress(event);
  },
  true,
);
window.addEventListener(
  'click',
  ({ target, detail }) => {
    // Keys and some screen readers click without a pointer.
    if (detail === 0) usesMouse = false;
    const control = target instanceof Element ? target.closest(CONTROLS) : null;
    pressed = control ? openerOf(control) : undefined;
  },
  true,
);
window.addEventListener(
  'keydown',
  ({ key }) => {
    if (key === 'Tab') usesMouse = false;
    pressed = undefined;
  },
  true,
);

export function focusElement(element: Element): void {
  if (!(element instanceof HTMLElement)) return;
  if (element.tabIndex < 0 && !element.hasAttribute('tabindex')) {
    // Only scripts can focus this element: the Tab key skips it.
    element.tabIndex = -1;
    // Otherwise, each later click inside the element would focus it, and keys no longer scroll the
    // list that was clicked.
    const removeTabIndex = () => {
      // The element keeps the focus while the user looks at another window or tab.
      if (document.activeElement === element) return;
      element.removeEventListener('blur', removeTabIndex);
      element.removeAttribute('tabindex');
    };
    element.addEventListener('blur', removeTabIndex);
  }
  element.focus({ preventScroll: true });
}

/** Focuses what nobody has selected. For users of a mouse, only the Tab key goes on from there. */
function focusUnasked(element: Element): void {
  focusElement(element);
  if (usesMouse && element instanceof HTMLElement) element.blur();
}

/** Finds the title inside an element. If the title is the text of a button, returns the button. */
function findTitle(parent: Element): Element | undefined {
  const title = Array.from(parent.querySelectorAll(TITLES)).find(isReachable);
  return title?.closest('[role="button"]') ?? title;
}

function focusTopmostTitle(): void {
  const layer = openLayers.findLast(({ element }) => isReachable(element))?.element;
  const target = findTitle(layer ?? document.body) ?? layer;
  if (target) focusUnasked(target);
}

/**
 * Focuses the title of a layer that has just opened. A page may get its title only when its code has
 * loaded: until then the focus is on the layer itself, unless the user moves it.
 */
function focusNewLayer(layer: HTMLElement): void {
  const title = findTitle(layer);
  // With a mouse, the Tab key begins with the first control, even if that is the title.
  focusUnasked((!usesMouse && title) || layer);
  if (title) return;
  const observer = new MutationObserver(() => {
    const isWaiting = document.activeElement === layer;
    const laterTitle = findTitle(layer);
    if (isWaiting && laterTitle) focusUnasked(laterTitle);
    if (!isWaiting || laterTitle) observer.disconnect();
  });
  observer.observe(layer, { childList: true, subtree: true });
}

/**
 * Moves the keyboard's focus into a layer that has just opened: to its title, which a screen reader
 * then reads. The returned function gives the focus back.
 */
export function moveFocusInto(element: HTMLElement): () => void {
  // An impatient user means the control that had the focus before.
  ignoreKeyPresses();
  const focused = focusedControl();
  // With a mouse, the user can go on typing afterwards. On phones, this would open the keyboard.
  const isTyping = usesMouse && focused && isTextField(focused) && !element.contains(focused);
  const opener = (!isTyping && pressed) || openerOf(focused);
  const layer = { element, opener };
  pressed = undefined;
  openLayers.push(layer);
  // Waits a moment, because some pages set their title when they are first rendered.
  queueMicrotask(() => {
    // A text field may have taken the focus when the layer opened.
    if (!element.contains(document.activeElement)) focusNewLayer(element);
  });

  return () => {
    openLayers.splice(openLayers.indexOf(layer), 1);
    // Gives the focus back a moment later, when the layers below are reachable again.
    queueMicrotask(() => returnFocus(layer));
  };
}

/** Whether the focus would open the keyboard of a phone. */
const opensKeyboard = (control: Element): boolean =>
  isTextField(control) && matchMedia('(pointer: coarse)').matches;

function returnFocus(closed: Layer): void {
  const focused = focusedControl();
  const canTakeFocus = (control: Element) =>
    isReachable(control) && !closed.element.contains(control);
  if (focused && canTakeFocus(focused)) return;
  pressed = undefined;
  // If the control that opened this layer has disappeared with its sheet, the focus returns to the
  // control that opened that sheet.
  for (let layer: Layer | undefined = closed; layer; layer = layer.opener.layer) {
    const { control, hadFocus } = layer.opener;
    if (control && canTakeFocus(control) && !opensKeyboard(control)) {
      if (hadFocus) focusElement(control);
      else focusUnasked(control);
      return;
    }
  }
  focusTopmostTitle();
}

// Moves the focus out of a tab or page that gets hidden. Otherwise browsers would drop the focus, or
// Chromium would go on showing the whole tab to screen readers. Where `inert` takes the focus away,
// another layer has opened, or the screen reader can stay where it is.
new MutationObserver((changes) => {
  const { activeElement } = document;
  const hidesFocus = changes.some(
    ({ target }) =>
      target instanceof Element &&
      target.matches('[aria-hidden="true"]:not([inert])') &&
      target.contains(activeElement),
  );
  if (!hidesFocus) return;
  // Lets a layer that closes at the same time return the focus first.
  queueMicrotask(() => {
    if (document.activeElement === activeElement) focusTopmostTitle();
  });
}).observe(document, { subtree: true, attributeFilter: ['aria-hidden'] });
