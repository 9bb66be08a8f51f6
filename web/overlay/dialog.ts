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
  /** Between the text and the buttons. */
  content?: HTMLElement;
  actions: DialogAction[];
  /** Absent: only the buttons close the dialog. */
  onDismiss?: () => void;
}

/** A second tap that comes sooner was meant for what the dialog covers now. */
const DOUBLE_TAP_MS = 400;

let count = 0;

/** Shows a modal dialog above the app. Whatever closes it, it closes once. */
export function openDialog({ title, message = '', content, actions, onDismiss }: Dialog): void {
  const focusedBefore = document.activeElement;
  // Keeps the keyboard and screen readers inside the dialog, also when the app traps the focus.
  const covered = [...document.body.children].filter(
    (each): each is HTMLElement => each instanceof HTMLElement && !each.inert,
  );
  const closeThen = (answer: () => void) => () => {
    layer.remove();
    back.remove();
    for (const each of covered) each.inert = false;
    if (focusedBefore instanceof HTMLElement) focusedBefore.focus();
    answer();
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
  // A tap too soon falls through the buttons onto the layer.
  box.style.pointerEvents = 'none';
  setTimeout(() => {
    box.style.pointerEvents = '';
  }, DOUBLE_TAP_MS);
  const openedAt = performance.now();
  layer.addEventListener('click', (event) => {
    const isMeant = performance.now() - openedAt > DOUBLE_TAP_MS;
    if (event.target === layer && isMeant) dismiss?.();
  });
  // A tap beside the buttons must leave the focus in here, where the keys are heard.
  layer.tabIndex = -1;
  layer.addEventListener('keyup', (event) => {
    // The toolkit would close a modal behind this dialog.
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
