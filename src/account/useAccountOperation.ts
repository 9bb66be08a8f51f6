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
 * The one account operation that a screen runs at a time, and the pages on which it asks for codes
 * and a new password. Leaving the screen or one of these pages ends it.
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
    // Wherever they lie: from the codes the user may have gone on to reset a lost authenticator.
    const closePages = () => {
      const state = navigation.getState();
      const routes = state.routes.filter(({ name }) => !entryPages.includes(name));
      if (routes.length === state.routes.length) return;
      navigation.dispatch(CommonActions.reset({ ...state, routes, index: routes.length - 1 }));
    };
    /** Without one of its pages the operation can't go on, and the others make way too. */
    const leavePage = () => {
      if (!runningSession.current) return;
      cancel();
      // The page is only about to close, and what is done now would be undone.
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
        // Open already, the page goes on with the new step.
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
      /** The operation has come to nothing: back to the screen that began it. */
      end() {
        clearSession();
        closePages();
      },
      askForCodes,
      askForPassword,
    };
  }, [action, navigation]);

  useEffect(() => operation.cancel, [operation]);

  return { isRunning, ...operation };
}
