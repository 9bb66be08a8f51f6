import { BackHandler } from '../phone/BackHandler';
import { element } from './element';

interface DialogAction {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress(): void;
}

interface Dialog {
  title: string;
  message?: string;
  /** An element that is shown between the text and the buttons. */
  content?: HTMLElement;
  actions: DialogAction[];
  /**
   * Called when the user closes the dialog without a button. If undefined, only the buttons close
   * it.
   */
  onDismiss?: () => void;
}

/**
 * Taps are ignored for this long after the dialog has opened: they were meant for what is below it.
 */
const DOUBLE_TAP_MS = 400;

let count = 0;

/** Shows a modal dialog above the app. Exactly one of its handlers is called, and only once. */
export function openDialog({ title, message = '', content, actions, onDismiss }: Dialog): void {
  const focusedBefore = document.activeElement;
  // The elements that are inert while the dialog is open, so that keyboard and screen readers stay
  // inside it, even if the app traps the focus.
  const covered = [...document.body.children].filter(
    (each): each is HTMLElement => each instanceof HTMLElement && !each.inert,
  );
  const closeThen = (handler: () => void) => () => {
    layer.remove();
    back.remove();
    for (const each of covered) each.inert = false;
    if (focusedBefore instanceof HTMLElement) focusedBefore.focus();
    handler();
  };
  const dismiss = onDismiss && closeThen(onDismiss);

  const buttons = actions.map(({ text, style = 'default', onPress }) => {
    const button = element('button', `button phone-button-${style}`, text);
    button.type = 'button';
    button.addEventListener('click', closeThen(onPress));
    return button;
  });
  const heading = element('h2', 'dialog-title', title);
  const text = element('p', 'dialog-text', message);
  const box = element('div', 'dialog', heading, text);
  if (content) box.append(content);
  box.append(element('div', 'dialog-buttons', ...buttons));
  heading.id = `phone-dialog-${++count}`;
  text.id = `${heading.id}-text`;
  box.setAttribute('role', 'alertdialog');
  box.setAttribute('aria-modal', 'true');
  box.setAttribute('aria-labelledby', heading.id);
  box.setAttribute('aria-describedby', text.id);

  const layer = element('div', 'layer phone-layer-dialog', box);
  // At first the buttons ignore taps, which reach the layer behind them instead.
  box.style.pointerEvents = 'none';
  setTimeout(() => {
    box.style.pointerEvents = '';
  }, DOUBLE_TAP_MS);
  const openedAt = performance.now();
  layer.addEventListener('click', (event) => {
    const isMeant = performance.now() - openedAt > DOUBLE_TAP_MS;
    if (event.target === layer && isMeant) dismiss?.();
  });
  // Makes the layer focusable: a tap beside the buttons must keep the focus inside the layer, which
  // handles the keys.
  layer.tabIndex = -1;
  layer.addEventListener('keyup', (event) => {
    // Hides the key from react-native-web, which would also close a modal behind this dialog.
    event.stopPropagation();
    if (event.key === 'Escape') dismiss?.();
  });
  const back = BackHandler.addEventListener('hardwareBackPress', () => {
    dismiss?.();
    return true;
  });

  for (const each of covered) each.inert = true;
  document.body.append(layer);
  buttons.at(-1)?.focus();
}
