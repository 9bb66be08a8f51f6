/*
 * Adds a show and hide switch to the framed input and tells password managers which kind of
 * password is expected.
 */
import type { TextInputProps } from '@kestrelvane/ui_base';
import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { EyeButton } from './EyeButton';
import { FramedInput } from './FramedInput';

interface PasswordInputProps
  extends Pick<TextInputProps, 'ref' | 'autoFocus' | 'placeholder' | 'onSubmitEditing'> {
  /**
   * The text is held by the caller; without `onValueChange` it can't change.
   */
  value: string;
  onValueChange?: (text: string) => void;
  /** Whether the user sets a new password: then password managers suggest one. */
  isNew?: boolean;
  style?: StyleProp<ViewStyle>;
}

export const PasswordInput = ({ onValueChange, isNew = false, ...props }: PasswordInputProps) => {
  // Kept here, so each newly mounted field starts hidden. One flag drives both the masking and the
  // eye, which therefore can't disagree.
  const [isVisible, setVisible] = useState(false);
  return (
    <FramedInput
      {...props}
      onChangeText={onValueChange}
      secureTextEntry={!isVisible}
      spellCheck={false}
      autoComplete={isNew ? 'new-password' : 'current-password'}
      textContentType={isNew ? 'newPassword' : 'password'}
      after={<EyeButton isOpen={isVisible} onPress={() => setVisible(!isVisible)} />}
    />
  );
};
