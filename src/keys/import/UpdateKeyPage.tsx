import { showNotice, toast, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { lastValueFrom } from 'rxjs';
import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import type { AppRouterName } from '../../navigation/routeNames';
import type { KeyInfo } from '../../store/AppStoreState';
import { signedInUserId } from '../../store/signedInUserId';
import {
  askToDeleteOldKey,
  deleteKey,
  deletionTexts,
  hideOperatorAccount,
  isOperatorKey,
} from '../deleteKey';
import { toDisplayName } from '../keyInfoList';
import { KeyEntryView } from './KeyEntryView';

interface UpdateKeyParams {
  /** The old key, which the new one replaces. */
  keyInfo: KeyInfo;
  fromPage: AppRouterName;
}

/** The page on which the user replaces a key that its exchange no longer accepts. */
export const UpdateKeyPage = () => {
  const str = useStr();
  const { keyInfo, fromPage } = useRouteParams<UpdateKeyParams>();
  const exchange = keyInfo?.exchange ?? '';

  const dropOldKey = async (newKeyId: string) => {
    const userId = signedInUserId();
    // Entering the same key again gives the same id: then there is no old key to delete.
    if (!keyInfo || !userId || newKeyId === keyInfo.key_id) return;
    if (isOperatorKey(keyInfo)) {
      hideOperatorAccount(userId).then(() => toast(str('delete_success')));
      return;
    }
    if (!(await askToDeleteOldKey(keyInfo))) return;
    const result = await deleteKey(keyInfo, userId);
    if (result === 'deleted') return;
    // Shows a dialog and waits until it is closed. A toast would be replaced at once by the toast
    // at the end of the import.
    const failureDialog = showNotice({
      title: toDisplayName(keyInfo),
      content: str(deletionTexts[result]),
    });
    await lastValueFrom(failureDialog, { defaultValue: true });
  };

  return (
    <KeyEntryView
      key={exchange}
      exchange={exchange}
      fromPage={fromPage}
      howTo={str('how_to_update_api_key', { exchange: ExchangeDisplay.display(exchange) })}
      tutorial={str('tutorial_create_api_key_binance')}
      submitText={str('update')}
      onImported={dropOldKey}
    />
  );
};

export default UpdateKeyPage;
