import type { ComponentPropsWithRef, ComponentRef } from 'react';
import { TextInput as PlatformTextInput } from 'react-native';
import { platformInputStyle } from './platformInputStyle';

export type TextInputProps = ComponentPropsWithRef<typeof PlatformTextInput>;

/** What a ref to a field holds: `focus()`, `blur()`, `clear()`. */
export type TextInputHandle = ComponentRef<typeof PlatformTextInput>;

/** Every text field of the app; like its texts, it keeps its size whatever the phone's is. */
export const TextInput = ({ style, ...props }: TextInputProps) => (
  <PlatformTextInput
    allowFontScaling={false}
    {...props}
    style={[platformInputStyle(props.selectionColor), style]}
  />
);
