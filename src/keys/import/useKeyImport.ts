import { shieldResult, showNotice, toast, useOneAtATime } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import {
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { Report } from '../../device/Report';
import { AppRouterName } from '../../navigation/routeNames';
import { useAccountInfo } from '../../store/accountSlice';
import { signedInUserId } from '../../store/signedInUserId';
import { useProgressLoading } from '../../widgets/useProgressLoading';
import type { KeyFormInfo } from '../form/keyFormInfo';
import { findMissingField, joinKeyTexts } from '../form/keyTexts';
import { keysOutdated } from '../keysOutdated';
import { importFailureText } from './importFailure';
import { createKeyImport, type NewKeyHandler } from './importKey';

export interface KeyImportOptions {
  exchange: string;
  /** The page to return to after the import; the tabs when absent. */
  fromPage?: string;
  /**
   * Returns whether the key may be uploaded. If not, this callback also shows the user the reason.
   */
  mayUpload?: () => boolean;
  /** What to do with the new key; by default, it is selected for trading. */
  onNewKey?: NewKeyHandler;
  /** Called after the import. The progress overlay stays until the promise settles. */
  onImported?: (keyId: string) => Promise<unknown>;
  /** Leaves the page after the import, instead of returning to `fromPage`. */
  leave?: () => void;
  report?: typeof Report.import_key_result;
}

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
  const guard = useOneAtATime();

  /**
   * Whether all fields of the key's forms are filled. If not, a toast names the first empty field.
   */
  const checkForms = (infos: readonly KeyFormInfo[]): boolean => {
    const missing = findMissingField(exchange, infos);
    if (missing) toast(str('import_api.toast_key_check', { desc: str(missing) }));
    return !missing;
  };

  const askToSignIn = () =>
    showNotice({
      title: str('portfolio_import_login_title'),
      content: str('portfolio_import_login_content'),
      ok: str('trade_cloud_login'),
    }).subscribe(() => navigation.navigate(AppRouterName.SignIn));

  const importFrom = async (infos: readonly KeyFormInfo[]) => {
    if (!checkForms(infos)) return;
    if (mayUpload?.() === false) return;
    if (!userId) return askToSignIn();

    Keyboard.dismiss();
    show();
    try {
      const keyId = await importKey(joinKeyTexts(exchange, infos), userId);
      await onImported?.(keyId);
      toast(str('apikey_import_success'));
      report(exchange, true);
      // Leaves the page only if the user hasn't opened another one meanwhile.
      if (navigation.isFocused()) {
        if (leave) leave();
        else navigation.dispatch(StackActions.popTo(fromPage ?? AppRouterName.Main));
      }
    } catch (error) {
      const reason = importFailureText(error);
      report(exchange, false, reason);
      // When the session has expired, the user is signed out and has already seen a message about
      // it: show no second one.
      if (!signedInUserId()) return;
      keysOutdated.next();
      showNotice({ content: reason, ok: str('button_ok') }).subscribe();
    } finally {
      dismiss();
      shieldResult();
    }
  };

  const run = (infos: readonly KeyFormInfo[]) => guard(() => importFrom(infos)).subscribe();

  return { run, checkForms, renderProgress: render };
}
