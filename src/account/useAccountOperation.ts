import type { VerifyCodeAction } from '@kestrelvane/asset_lib';
import {
  CommonActions,
  type NavigationProp,
  type ParamListBase,
  useNavigation,
} from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState } from 'react';
import { AppRouterName } from '../navigation/routeNames';
import type { AccountSession, RequestVerifyData } from './AccountSession';
import type { CodeInputParams } from './codeEntry/CodeInputParams';
import type { RequestPassword, SetPasswordParams } from './setPassword/SetPasswordParams';

const entryPages: string[] = [AppRouterName.CodeInput, AppRouterName.SetPassword];

/**
 * Runs one account operation at a time, such as a sign-in, and opens the pages on which the user
 * enters verification codes and a new password. Leaving the screen or one of these pages cancels
 * the operation.
 */
export function useAccountOperation(action: VerifyCodeAction) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const runningSession = useRef<AccountSession>(undefined);
  const [isRunning, setRunning] = useState(false);

  const operation = useMemo(() => {
    const clearSession = () => {
      runningSession.current = undefined;
      setRunning(false);
    };
    const cancel = () => {
      runningSession.current?.cancel();
      clearSession();
    };
    // Removes the operation's pages wherever they are in the stack: from the code page, the user
    // may have opened the page for a lost authenticator above them.
    const closePages = () => {
      const state = navigation.getState();
      const routes = state.routes.filter(({ name }) => !entryPages.includes(name));
      if (routes.length === state.routes.length) return;
      navigation.dispatch(CommonActions.reset({ ...state, routes, index: routes.length - 1 }));
    };
    /**
     * Called when the user leaves one of the operation's pages. Cancels the operation, which needs
     * all of them, and closes the others.
     */
    const leavePage = () => {
      if (!runningSession.current) return;
      cancel();
      // Waits until this page has closed: its closing would overwrite an immediate change of the
      // stack.
      setTimeout(closePages);
    };

    const askForCodes =
      (account?: string): RequestVerifyData =>
      (verifyTypes, tokenData, codeIds, verify_failed, verify) => {
        const params: Partial<CodeInputParams> = {
          action,
          verifyTypes,
          tokenData,
          codeIds,
          verify_failed,
          verify,
          account,
          cancel: leavePage,
        };
        // Opens the page for codes. If the page is already open, it shows the codes that are
        // required now.
        navigation.navigate(AppRouterName.CodeInput, params);
      };

    const askForPassword: RequestPassword = (commitPassword) => {
      const params: SetPasswordParams = { commitPassword, cancel: leavePage };
      navigation.navigate(AppRouterName.SetPassword, params);
    };

    return {
      begin(session: AccountSession) {
        runningSession.current = session;
        setRunning(true);
      },
      cancel,
      /** After a failure: closes the pages and returns to the screen that began the operation. */
      end() {
        clearSession();
        closePages();
      },
      askForCodes,
      askForPassword,
    };
  }, [action, navigation]);

  useEffect(() => () => operation.cancel(), [operation]);

  return { isRunning, ...operation };
}
