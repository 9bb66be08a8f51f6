import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { type TextInputHandle, useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { showToast } from '../../device/nativeHelpers';
import { checkAndGetPassword } from '../accountInput';
import { AccountFormPage } from '../form/AccountFormPage';
import { NextButton } from '../form/NextButton';
import { PasswordInput } from '../inputs/PasswordInput';
import { Space } from '../inputs/Space';
import type { SetPasswordParams } from './SetPasswordParams';

/**
 * The page on which the user enters a new password twice. It stays open until the sign-up or
 * password reset that needs the password has ended.
 */
export const SetPasswordPage = () => {
  const str = useStr();
  const navigation = useNavigation();
  const { commitPassword, cancel } = useRouteParams<SetPasswordParams>();
  const [first, setFirst] = useState('');
  const [second, setSecond] = useState('');
  const [isBusy, setBusy] = useState(false);
  // Whether the user has submitted the password. This is a ref, not state, because `commitPassword`
  // may close the page before the next render.
  const isCommitted = useRef(false);
  const secondField = useRef<TextInputHandle>(null);

  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (!isCommitted.current) cancel?.();
      }),
    [navigation, cancel],
  );

  const commit = () => {
    if (isCommitted.current) return;
    Keyboard.dismiss();
    const password = checkAndGetPassword(first, str);
    if (!password) return;
    if (password !== second.trim()) return showToast(str('invalid_password_toast_confirm_error'));
    isCommitted.current = true;
    setBusy(true);
    commitPassword?.(password);
  };

  return (
    <AccountFormPage title={str('account_set_password_title')}>
      <PasswordInput
        isNew
        autoFocus
        placeholder={str('account_set_password_placeholder')}
        value={first}
        onValueChange={setFirst}
        onSubmitEditing={() => secondField.current?.focus()}
      />
      <Space height={12} />
      <PasswordInput
        ref={secondField}
        isNew
        placeholder={str('account_confirm_password_placeholder')}
        value={second}
        onValueChange={setSecond}
        onSubmitEditing={commit}
      />
      <NextButton isReady={!!first && !!second} isBusy={isBusy} onPress={commit} />
    </AccountFormPage>
  );
};

export default SetPasswordPage;
