import { ignoreKeyPresses } from '@kestrelvane/quilmo_trade_ui/src/kit/presses/pressEvents.web';
import { waitForQuiet } from '@kestrelvane/quilmo_trade_ui/src/kit/presses/quietTime';
import { endPauseForQuestion } from '@kestrelvane/quilmo_trade_ui/src/kit/presses/repeatPause';
import {
  focusElement,
  focusedControl,
  isMouseUsed,
} from '@kestrelvane/quilmo_trade_ui/src/kit/widgets/moveFocus.web';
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
 * Covers the screen until the user has stopped tapping. When a dialog opens or closes, the further
 * taps of an impatient user were meant for what was there before.
 */
function ignoreQuickTaps(): void {
  const shield = element('div', 'phone-layer phone-layer-shield');
  const end = () => shield.remove();
  let stopWaiting = waitForQuiet(end);
  shield.addEventListener('pointerdown', () => {
    stopWaiting();
    stopWaiting = waitForQuiet(end);
  });
  // Browsers cancel the pointer when a touch becomes a swipe: the user wants to scroll, not to tap.
  shield.addEventListener('pointercancel', end);
  // Keeps the focus where it is.
  shield.addEventListener('mousedown', (event) => event.preventDefault());
  document.body.append(shield);
  ignoreKeyPresses();
}

let count = 0;

/** Shows a modal dialog above the app. Exactly one of its handlers is called, and only once. */
export function openDialog({ title, message = '', content, actions, onDismiss }: Dialog): void {
  const focusedBefore = focusedControl();
  // The elements that are inert while the dialog is open, so that keyboard and screen readers stay
  // inside it, even if the app traps the focus.
  const covered = [...document.body.children].filter(
    (each): each is HTMLElement => each instanceof HTMLElement && !each.inert,
  );
  const closeThen = (handler: () => void) => () => {
    layer.remove();
    back.remove();
    for (const each of covered) each.inert = false;
    if (focusedBefore) focusElement(focusedBefore);
    ignoreQuickTaps();
    handler();
  };
  const dismiss = onDismiss && closeThen(onDismiss);

  const buttons = actions.map(({ text, style = 'default', onPress }) => {
    const button = element('button', `phone-button phone-button-${style}`, text);
    button.type = 'button';
    button.addEventListener('click', closeThen(onPress));
    return button;
  });
  const heading = element('h2', 'phone-dialog-title', title);
  const text = element('p', 'phone-dialog-text', message);
  const box = element('div', 'phone-dialog', heading, text);
  if (content) box.append(content);
  box.append(element('div', 'phone-dialog-buttons', ...buttons));
  heading.id = `phone-dialog-${++count}`;
  text.id = `${heading.id}-text`;
  box.setAttribute('role', 'alertdialog');
  box.setAttribute('aria-modal', 'true');
  box.setAttribute('aria-labelledby', heading.id);
  box.setAttribute('aria-describedby', text.id);

  const layer = element('div', 'phone-layer phone-layer-dialog', box);
  layer.addEventListener('click', (event) => {
    if (event.target === layer) dismiss?.();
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
  endPauseForQuestion();
  ignoreQuickTaps();
  // Without a title, the buttons are a list, which screen readers read from its beginning.
  const firstRead = buttons.at(title ? -1 : 0);
  (isMouseUsed() ? layer : firstRead)?.focus();
}
