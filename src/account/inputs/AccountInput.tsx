import {
  plainDigits,
  type TextInputHandle,
  type TextInputProps,
  useStr,
} from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { AccountCode, type AccountKind } from '../accountRules';
import { type PhonePrefix, SignType, useCountryCode } from './accountKinds';
import { FramedInput } from './FramedInput';
import { PhonePrefixView } from './PhonePrefixView';

/**
 * Separators that people write between the digits of a phone number, and invisible marks that
 * phones copy with it.
 */
const SEPARATORS = /[\s().\u200e-\u202e\u2066-\u2069-]/g;

export interface AccountInputHandle {
  clear(): void;
  focus(): void;
  /** Sets the text as if the user had entered it. */
  setText(text: string): void;
}

interface AccountInputProps extends Pick<TextInputProps, 'onSubmitEditing'> {
  ref?: Ref<AccountInputHandle>;
  accountCode: AccountKind;
  /** Called with the e-mail address, or with the phone number after its dialling prefix. */
  onValueChanged?: (account: string) => void;
  from?: SignType;
  style?: StyleProp<ViewStyle>;
}

export const AccountInput = ({
  ref,
  accountCode,
  onValueChanged,
  from = SignType.signIn,
  ...props
}: AccountInputProps) => {
  const str = useStr();
  const field = useRef<TextInputHandle>(null);
  const [text, setText] = useState('');
  const ownPrefix = useCountryCode(AccountCode.PHONE_NUMBER);
  const [prefix, setPrefix] = useState<PhonePrefix>(
    from === SignType.signUp ? AccountCode.CODE_886 : ownPrefix || AccountCode.CODE_86,
  );
  const isPhone = accountCode === AccountCode.PHONE_NUMBER;
  const account = isPhone ? prefix + text : text;

  // Uses a layout effect, so that the form knows the latest account in time: the key press that
  // ends the input may submit the form at once.
  useLayoutEffect(() => onValueChanged?.(account), [account, onValueChanged]);

  // Removes the prefix from a pasted number, because the field already shows the prefix.
  const edit = (input: string) => {
    const cleaned = isPhone ? plainDigits(input).replace(SEPARATORS, '') : input;
    setText(cleaned.startsWith('+8') ? cleaned.slice(prefix.length) : cleaned);
  };

  useImperativeHandle(ref, () => ({
    clear: () => setText(''),
    focus: () => field.current?.focus(),
    setText: edit,
  }));

  return (
    <FramedInput
      // Browsers fail when a focused input changes its type, so each kind gets a new input.
      key={accountCode}
      {...props}
      ref={field}
      autoFocus
      value={text}
      onChangeText={edit}
      placeholder={str(
        accountCode === AccountCode.EMAIL ? 'input_place_holder_email' : 'input_place_holder_phone',
      )}
      inputMode={isPhone ? 'tel' : 'email'}
      autoComplete={isPhone ? 'tel' : 'email'}
      textContentType={isPhone ? 'telephoneNumber' : 'emailAddress'}
      before={
        isPhone && (
          <PhonePrefixView
            prefix={prefix}
            onChange={from === SignType.signIn ? setPrefix : undefined}
          />
        )
      }
    />
  );
};
