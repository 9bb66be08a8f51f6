/*
 * Shows one field for each kind of code that the operation needs, with a confirm button below.
 * `useCodeEntry` holds the codes, their ids and the submission; the page connects the fields to it
 * and handles navigation. A code that is sent again brings new ids, which go back to the hook by
 * kind. The header button and the back key share `leave`, which doesn't call `cancel` itself:
 * removing the page triggers the listener that does.
 */
import { AccountType } from '@kestrelvane/account_client';
import { VerifyCodeAction } from '@kestrelvane/asset_lib';
import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import {
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { HeaderLeft } from '../../navigation/HeaderLeft';
import { AppRouterName } from '../../navigation/routeNames';
import { useBackPress } from '../../navigation/useBackPress';
import { isMailAccount } from '../accountRules';
import { AccountFormPage } from '../form/AccountFormPage';
import { FormLink } from '../form/FormLink';
import { NextButton } from '../form/NextButton';
import { CELL_COUNT, CodeInputItem } from './CodeInputItem';
import type { CodeInputParams } from './CodeInputParams';
import { SendCodeButton } from './SendCodeButton';
import { useCodeEntry } from './useCodeEntry';

/**
 * The page on which the user enters verification codes, for example to sign in. It stays open while
 * the service asks for further codes.
 */
export const CodeInputPage = () => {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const params = useRouteParams<CodeInputParams>();
  // Without an `action`, new codes are requested for signing in.
  const { action = VerifyCodeAction.login, tokenData, account = '', cancel } = params;
  const { codeKinds, codes, isLoading, isFilled, enterCode, addCodeIds, confirm } =
    useCodeEntry(params);

  // However the user leaves the page, cancels the sign-in or other operation that needs the codes.
  useEffect(() => navigation.addListener('beforeRemove', () => cancel?.()), [navigation, cancel]);

  // Without a screen below, there is nothing to go back to, so the main screen takes the place of
  // this page. That removes the page as well, so `cancel` runs either way.
  const leave = useCallback(() => {
    if (navigation.canGoBack()) navigation.goBack();
    else navigation.dispatch(StackActions.replace(AppRouterName.Main));
  }, [navigation]);

  useBackPress(
    useCallback(() => {
      // The page stays mounted under a screen opened from it, such as the authenticator reset.
      // Without this check, it would react to a back key meant for that screen. Returning false
      // leaves the key to other handlers.
      if (!navigation.isFocused()) return false;
      leave();
      return true;
    }, [navigation, leave]),
  );

  // The first field gets the focus. The keyboard's submit key works only once `isFilled` is true,
  // unlike the button. The authenticator field gets `false` as its send button, which React
  // doesn't render.
  return (
    <View style={styles.page}>
      <HeaderLeft onPress={leave} />
      <AccountFormPage title={str('verify_code_input_title')}>
        {codeKinds.map((kind, index) => (
          <CodeInputItem
            key={kind}
            verifyType={kind}
            autoFocus={index === 0}
            value={codes[kind]}
            setValue={(text) => enterCode(kind, text)}
            onSubmitEditing={isFilled ? confirm : undefined}
            sendButton={
              kind !== 'verify_otp' && (
                <SendCodeButton
                  verifyType={kind}
                  action={action}
                  tokenData={tokenData}
                  account={account}
                  setCodeId={(ids) => addCodeIds(kind, ids)}
                />
              )
            }
          />
        ))}
        <NextButton
          text={str('button_confirm')}
          isReady={isFilled}
          isBusy={isLoading}
          onPress={() => {
            // Also runs while a code is incomplete: `confirm` then shows a toast about the six
            // digits instead of submitting.
            Keyboard.dismiss();
            confirm();
          }}
        />
        {codeKinds.includes('verify_otp') && (
          <FormLink
            text={str('ga_reset_lost_2fa')}
            onPress={() => {
              Keyboard.dismiss();
              navigation.navigate(AppRouterName.GoogleAuthReset, {
                account,
                type: isMailAccount(account) ? AccountType.email : AccountType.phoneNumber,
              });
            }}
          />
        )}
      </AccountFormPage>
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: Constants.statusBarHeight },
});

/**
 * Passes on the length that `CodeInputItem` uses to cut its input, so importers of the page get
 * the same number.
 */
export { CELL_COUNT };

export default CodeInputPage;
