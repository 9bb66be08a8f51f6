import type { ComponentPropsWithRef, ComponentRef } from 'react';
import { TextInput as PlatformTextInput } from 'react-native';
import { platformInputStyle } from './platformInputStyle';

export type TextInputProps = ComponentPropsWithRef<typeof PlatformTextInput>;

/** The type of a ref to a text field, with `focus()`, `blur()` and `clear()`. */
export type TextInputHandle = ComponentRef<typeof PlatformTextInput>;

/** Every text field of the app. Ignores the phone's text size, like `Text`. */
export const TextInput = ({ style, ...props }: TextInputProps) => (
  <PlatformTextInput
    allowFontScaling={false}
    {...props}
    style={[platformInputStyle(props.selectionColor), style]}
  />
);
