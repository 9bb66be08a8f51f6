import { ExchangeID } from '@kestrelvane/trade_lib';
import { Config } from '../../device/Config';
import { operatorAccountFlag, updateKeyInfoListFromLocal } from '../keyInfoList';
import { updateTradeSelectedInfo } from '../tradeSelection';

/**
 * Adds the user's account on the operator's own exchange to the list of keys and selects it: this
 * exchange needs no API key. Returns false when the account was in the list before.
 */
export async function addOperatorAccount(userId: string): Promise<boolean> {
  const flag = operatorAccountFlag(userId);
  if (await Config.getBoolean(flag)) return false;
  await Config.setBoolean(flag, true);
  const keyInfos = await updateKeyInfoListFromLocal(userId);
  const key = keyInfos.find(({ exchange }) => exchange === ExchangeID.QUILMOV2);
  if (key) updateTradeSelectedInfo(keyInfos, { keyId: key.key_id, isFuture: false });
  return true;
}
