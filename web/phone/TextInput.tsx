import type { ComponentProps } from 'react';
import { TextInput as WebTextInput } from 'react-native-web';

type TextInputProps = ComponentProps<typeof WebTextInput>;

/** Returns the caret's position after the app has changed the user's input. */
function caretPosition(text: string, input: string, caret: number): number {
  // If the text became longer, something was added in front, such as the 0 of ".5".
  const isLonger = text.length > input.length;
  if (!isLonger && text.startsWith(input.slice(0, caret))) return caret;
  const rest = input.slice(caret);
  return text.endsWith(rest) ? text.length - rest.length : Math.min(caret, text.length);
}

/**
 * An input that keeps the caret where the user types. A browser moves the caret to the end when the
 * app removes a digit or changes a comma, and the next digits would be added there.
 */
export function TextInput({ onChange, ...props }: TextInputProps) {
  const keepCaret: TextInputProps['onChange'] = (event) => {
    onChange?.(event);
    const field: unknown = event.target;
    if (!(field instanceof HTMLInputElement) || field.selectionStart === null) return;
    const { value: input, selectionStart: caret } = field;
    queueMicrotask(() => {
      if (field.value === input || document.activeElement !== field) return;
      const position = caretPosition(field.value, input, caret);
      field.setSelectionRange(position, position);
    });
  };
  return <WebTextInput {...props} onChange={keepCaret} />;
}

/** Some libraries read the focused input from `TextInput.State`. */
TextInput.State = WebTextInput.State;
