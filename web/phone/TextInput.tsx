import type { ComponentProps } from 'react';
import { TextInput as WebTextInput } from 'react-native-web';

type TextInputProps = ComponentProps<typeof WebTextInput>;

/** Where the caret belongs once the app has made another text of the typed one. */
function caretPosition(text: string, input: string, caret: number): number {
  // A longer text has got something in front, such as the 0 of ".5".
  const isLonger = text.length > input.length;
  if (!isLonger && text.startsWith(input.slice(0, caret))) return caret;
  const rest = input.slice(caret);
  return text.endsWith(rest) ? text.length - rest.length : Math.min(caret, text.length);
}

/**
 * A phone leaves the caret where the user types. A browser moves it to the end as soon as the app
 * drops a digit or changes a comma, and the next digits would land there.
 */
export function TextInput({ onChange, ...props }: TextInputProps) {
  const keepCaret: TextInputProps['onChange'] = (event) => {
    onChange?.(event);
    const field: unknown = event.target;
    if (!(field instanceof HTMLInputElement) || field.selectionStart === null) return;
    const { value: input, selectionStart: caret } = field;
    queueMicrotask(() => {
      if (field.value === input || document.activeElement !== field) return;
      const place = caretPosition(field.value, input, caret);
      field.setSelectionRange(place, place);
    });
  };
  return <WebTextInput {...props} onChange={keepCaret} />;
}

/** Libraries ask it which field has the focus. */
TextInput.State = WebTextInput.State;
