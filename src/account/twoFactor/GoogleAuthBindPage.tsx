/*
 * Guides the user through binding an authenticator app: copy the account name and key into the
 * app, then enter the code it shows. The page holds just the typed code; useBinding fetches the
 * key, sends the code and keeps track of the request. A code is sent as soon as it is complete, or
 * by the button.
 */
import { FormScrollView, LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { showToast } from '../../device/nativeHelpers';
import { isVerifyCode } from '../accountRules';
import { useCloseOnSignOut } from '../useCloseOnSignOut';
import { CodeCells, PAGE_PADDING } from './CodeCells';
import { CopyRow } from './CopyRow';
import { SignButton } from './SignButton';
import { useBinding } from './useBinding';

export const GoogleAuthBindPage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const [code, setCode] = useState('');
  const { account, key, isConfirming, confirm } = useBinding();
  useCloseOnSignOut();
  // Must stay below the hooks, which have to run in the same order on each render. The account is
  // also empty without a user ID, so no key is shown then.
  if (!account || !key) return <LoadingView />;

  const showCopied = () => showToast(str('copy_success'));
  const edit = (input: string) => {
    setCode(input);
    // Passes input rather than code, because the state set above changes with the next render. A
    // call during a running confirmation is ignored by confirm, which also rejects malformed codes
    // from the button.
    if (isVerifyCode(input)) confirm(input);
  };

  return (
    <FormScrollView contentContainerStyle={styles.page}>
      <Text style={styles.step}>1. {str('google_authenticator_bind_step_0')}</Text>
      <Text style={styles.step}>2. {str('google_authenticator_bind_step_1')}</Text>
      <CopyRow
        label={str('google_authenticator_account_name')}
        text={`${str('app_name')}(${account})`}
        onCopied={showCopied}
      />
      <CopyRow label={str('google_authenticator_key')} text={key} onCopied={showCopied} />
      <View style={styles.divider} />
      <Text style={styles.step}>3. {str('google_authenticator_bind_step_2')}</Text>
      <CodeCells code={code} onChange={edit} label={str('google_authenticator_bind_step_2')} />
      <SignButton
        style={styles.button}
        title={str('google_authenticator_bind')}
        loading={isConfirming}
        onPress={() => confirm(code)}
      />
    </FormScrollView>
  );
};

/**
 * The side padding must be PAGE_PADDING, since the cells' width is calculated from it. On a screen
 * 360 wide, each cell gets (360 - 2 * 20 - 5 * 10) / 6 = 45.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: {
      paddingTop: 12,
      paddingHorizontal: PAGE_PADDING,
      paddingBottom: Constants.bottomOffset,
    },
    step: { marginTop: 8, fontSize: 15, lineHeight: 22, color: coloursOf(theme).text },
    divider: { height: 1, marginTop: 24, marginBottom: 16, backgroundColor: theme.colorDivider },
    button: { marginTop: 32 },
  });

export default GoogleAuthBindPage;
