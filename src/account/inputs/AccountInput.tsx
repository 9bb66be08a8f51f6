import {
  plainDigits,
  type TextInputHandle,
  type TextInputProps,
  useStr,
} from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { AccountCode, type AccountKind } from '../accountRules';
import { type PhonePrefix, phonePrefixes, SignType, useCountryCode } from './accountKinds';
import { FramedInput } from './FramedInput';
import { PhonePrefixView } from './PhonePrefixView';

/**
 * Separators that people write between the digits of a phone number, and invisible marks that
 * phones copy with it.
 */
const SEPARATORS = /[\s().\p{Pd}\p{Cf}]/gu;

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
  const countryPrefix = useCountryCode(AccountCode.PHONE_NUMBER);
  const canChoosePrefix = from === SignType.signIn;
  const [prefix, setPrefix] = useState<PhonePrefix>(
    canChoosePrefix ? countryPrefix || AccountCode.CODE_86 : AccountCode.CODE_886,
  );
  const isPhone = accountCode === AccountCode.PHONE_NUMBER;
  const account = isPhone ? prefix + text : text;

  // Uses a layout effect, so that the form knows the latest account in time: the key press that
  // ends the input may submit the form at once.
  useLayoutEffect(() => onValueChanged?.(account), [account, onValueChanged]);

  const edit = (input: string) => {
    if (!isPhone) return setText(input);
    const number = plainDigits(input).replace(SEPARATORS, '');
    // Chooses the prefix of a pasted number, and removes it from the text in front of which it is
    // shown.
    const prefixes = canChoosePrefix ? phonePrefixes : [prefix];
    const pastedPrefix = prefixes.find((candidate) => number.startsWith(candidate));
    if (pastedPrefix) setPrefix(pastedPrefix);
    setText(number.slice(pastedPrefix?.length));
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
          <PhonePrefixView prefix={prefix} onChange={canChoosePrefix ? setPrefix : undefined} />
        )
      }
    />
  );
};
