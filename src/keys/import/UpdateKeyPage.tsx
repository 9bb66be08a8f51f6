import { tell, toast } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { lastValueFrom } from 'rxjs';
import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import type { AppRouterName } from '../../navigation/routeNames';
import { useRouteParams } from '../../navigation/useRouteParams';
import { getStore } from '../../store/dispatch';
import type { KeyInfo } from '../../store/keyInfoSlice';
import { askToDeleteKey, deleteKey, hideOperatorAccount, isOperatorKey } from '../deleteKey';
import { toDisplayName } from '../keyInfoList';
import { KeyEntryView } from './KeyEntryView';

interface UpdateKeyParams {
  /** The key that the new one replaces. */
  keyInfo: KeyInfo;
  fromPage: AppRouterName;
}

/** Puts a new key in the place of one that its exchange no longer accepts. */
export const UpdateKeyPage = () => {
  const str = useStr();
  const { keyInfo, fromPage } = useRouteParams<UpdateKeyParams>();
  const exchange = keyInfo?.exchange ?? '';

  const dropOldKey = async (newKeyId: string) => {
    const { userId } = getStore().getState().accountInfo;
    // Who enters the same key again gets it back under its old id.
    if (!keyInfo || !userId || newKeyId === keyInfo.key_id) return;
    if (isOperatorKey(keyInfo)) {
      hideOperatorAccount(userId).then(() => toast(str('delete_success')));
      return;
    }
    if (!(await askToDeleteKey(keyInfo))) return;
    const isGone = await deleteKey(keyInfo, userId).catch(() => false);
    if (isGone) return;
    // The toast that the import ends with would hide another.
    const failure = tell({ title: toDisplayName(keyInfo), content: str('delete_failed') });
    await lastValueFrom(failure, { defaultValue: true });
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
