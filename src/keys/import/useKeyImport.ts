import { tell, toast } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import {
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { Report } from '../../device/Report';
import { AppRouterName } from '../../navigation/routeNames';
import { useAccountInfo } from '../../store/accountSlice';
import { getStore } from '../../store/dispatch';
import { useProgressLoading } from '../../widgets/useProgressLoading';
import type { KeyFormInfo } from '../form/keyFormInfo';
import { findMissingField, joinKeyTexts } from '../form/keyTexts';
import { importFailureText } from './importFailure';
import { createKeyImport, type NewKeyHandler } from './importKey';

export interface KeyImportOptions {
  exchange: string;
  /** Where the user goes on; the tabs when absent. */
  fromPage?: string;
  /** False keeps the key on the device; it tells the user why. */
  mayUpload?: () => boolean;
  /** Selects the key for trading when absent. */
  onNewKey?: NewKeyHandler;
  /** What is left to do once the key can be used. The page stays covered until it ends. */
  onImported?: (keyId: string) => Promise<unknown>;
  /** Takes the place of the way to `fromPage`. */
  leave?: () => void;
  report?: typeof Report.import_key_result;
}

/** Imports what stands in the forms of a key page, and tells how it went. */
export function useKeyImport({
  exchange,
  fromPage,
  mayUpload,
  onNewKey,
  onImported,
  leave,
  report = Report.import_key_result,
}: KeyImportOptions) {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { userId } = useAccountInfo();
  const { show, dismiss, render } = useProgressLoading();
  const [importKey] = useState(() => createKeyImport(onNewKey));
  const isRunning = useRef(false);

  /** Whether every field has its text; otherwise a toast names the first that lacks one. */
  const checkForms = (mainInfo: KeyFormInfo, subInfos: readonly KeyFormInfo[]): boolean => {
    const missing = findMissingField(exchange, mainInfo, subInfos);
    if (missing) toast(str('import_api.toast_key_check', { desc: str(missing) }));
    return !missing;
  };

  const askToSignIn = () =>
    tell({
      title: str('portfolio_import_login_title'),
      content: str('portfolio_import_login_content'),
      ok: str('trade_cloud_login'),
    }).subscribe(() => navigation.navigate(AppRouterName.SignIn));

  const run = async (mainInfo: KeyFormInfo, subInfos: readonly KeyFormInfo[]) => {
    if (isRunning.current || !checkForms(mainInfo, subInfos) || mayUpload?.() === false) return;
    if (!userId) return askToSignIn();

    isRunning.current = true;
    Keyboard.dismiss();
    show();
    try {
      const keyId = await importKey(joinKeyTexts(exchange, [mainInfo, ...subInfos]), userId);
      await onImported?.(keyId);
      toast(str('apikey_import_success'));
      report(exchange, true);
      // What was typed goes with the page.
      if (navigation.isFocused()) {
        if (leave) leave();
        else navigation.dispatch(StackActions.popTo(fromPage ?? AppRouterName.Main));
      }
    } catch (error) {
      const reason = importFailureText(error);
      report(exchange, false, reason);
      // When the sign-in has ended, the user has been told so.
      if (!getStore().getState().accountInfo.userId) return;
      tell({ content: reason, ok: str('button_ok') }).subscribe();
    } finally {
      isRunning.current = false;
      dismiss();
    }
  };

  return { run, checkForms, renderProgress: render };
}
