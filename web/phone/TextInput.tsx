import { type ComponentProps, type MouseEvent, useState } from 'react';
import { TextInput as WebTextInput } from 'react-native-web';

type TextInputProps = ComponentProps<typeof WebTextInput>;

/** Returns the caret's position after the app has changed the user's input. */
function caretPosition(text: string, input: string, caret: number): number {
  // A number field shows ".5" as "0.5".
  const hasNewZero = text.startsWith('0.') && !input.startsWith('0');
  // Of "1..5", a number field keeps the point behind the caret.
  const isSecondPoint = input.startsWith('..', caret - 1);
  if (!hasNewZero && !isSecondPoint && text.startsWith(input.slice(0, caret))) return caret;
  const rest = input.slice(caret);
  if (text.endsWith(rest)) return text.length - rest.length;
  return Math.min(hasNewZero ? caret + 1 : caret, text.length);
}

/**
 * Keeps the caret where the user types. A browser moves the caret to the end when the app removes a
 * digit or changes a comma, and the next digits would be added there.
 */
function keepCaret(field: HTMLInputElement): void {
  const { value: input, selectionStart: caret } = field;
  if (caret === null) return;
  queueMicrotask(() => {
    if (field.value === input || document.activeElement !== field) return;
    const position = caretPosition(field.value, input, caret);
    field.setSelectionRange(position, position);
  });
}

const isComposing = (event: unknown) => event instanceof InputEvent && event.isComposing;

/** What an input method, such as a Japanese keyboard, is still composing. */
interface Composition {
  /** The field's whole text, as the user sees it. */
  input: string;
  /** What the app has made of the text. Absent until it has rendered. */
  value?: string;
}

/**
 * Focuses a clicked field. By default, browsers replace the selected text by a caret when the mouse
 * is pressed or released.
 */
function focusWithoutCaret(event: MouseEvent<HTMLInputElement>): void {
  const field = event.currentTarget;
  if (field === document.activeElement) return;
  event.preventDefault();
  addEventListener('mouseup', (release) => release.preventDefault(), { once: true });
  field.focus();
}

/**
 * An input that keeps the caret, and shows composed text unchanged until it is complete. If the app
 * changed the text before, the input method would add the whole composition once more at each key.
 *
 * `selectTextOnFocus` selects the text at once. React Native Web does so a moment later, when it may
 * select the user's first digits, and the next key would replace them.
 */
export function TextInput({
  value,
  onChange,
  onFocus,
  selectTextOnFocus,
  ...props
}: TextInputProps) {
  const [composition, setComposition] = useState<Composition>();
  if (composition && composition.value !== value) {
    // The app may also change the value by itself, for example when the user taps "Clear".
    const isAnswer = composition.value === undefined;
    setComposition(isAnswer ? { ...composition, value } : undefined);
  }

  const change: TextInputProps['onChange'] = (event) => {
    const field: unknown = event.target;
    if (field instanceof HTMLInputElement) {
      const { selectionStart: start, selectionEnd: end } = field;
      if (start !== null && end !== null) event.nativeEvent.selection = { start, end };
      keepCaret(field);

      const isComposed = value !== undefined && isComposing(event.nativeEvent);
      setComposition(isComposed ? { input: field.value } : undefined);
      if (isComposed && !composition) {
        const endComposition = () => {
          setComposition(undefined);
          keepCaret(field);
        };
        field.addEventListener('compositionend', endComposition, { once: true });
      }
    }
    onChange?.(event);
  };

  const focus: TextInputProps['onFocus'] = (event) => {
    const field: unknown = event.target;
    if (selectTextOnFocus && field instanceof HTMLInputElement) field.select();
    onFocus?.(event);
  };

  return (
    <WebTextInput
      {...props}
      // A spread, because React Native's types lack mouse events.
      {...(selectTextOnFocus && { onMouseDown: focusWithoutCaret })}
      value={composition?.input ?? value}
      onChange={change}
      onFocus={focus}
    />
  );
}

/** Some libraries read the focused input from `TextInput.State`. */
TextInput.State = WebTextInput.State;
