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

/** What people write between digits, and the invisible marks that phones copy along with a number. */
const SEPARATORS = /[\s().\u200e-\u202e\u2066-\u2069-]/g;

export interface AccountInputHandle {
  clear(): void;
  focus(): void;
  /** Takes a text as if the user had typed it. */
  setText(text: string): void;
}

interface AccountInputProps extends Pick<TextInputProps, 'onSubmitEditing'> {
  ref?: Ref<AccountInputHandle>;
  accountCode: AccountKind;
  /** Takes the account as it is sent: a phone number with its prefix. */
  onValueChanged?: (account: string) => void;
  from?: SignType;
  style?: StyleProp<ViewStyle>;
}

/** An e-mail address, or a phone number behind its dialling prefix. */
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

  // At once: the key that ends the typing may already send what the screen knows.
  useLayoutEffect(() => onValueChanged?.(account), [account, onValueChanged]);

  // Whole numbers are pasted with a prefix that already stands in front of the field.
  const edit = (input: string) => {
    const whole = isPhone ? plainDigits(input).replace(SEPARATORS, '') : input;
    setText(whole.startsWith('+8') ? whole.slice(prefix.length) : whole);
  };

  useImperativeHandle(ref, () => ({
    clear: () => setText(''),
    focus: () => field.current?.focus(),
    setText: edit,
  }));

  return (
    <FramedInput
      // Browsers fail when a focused field changes from one type to another.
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
