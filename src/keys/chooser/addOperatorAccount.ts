import { ExchangeID } from '@kestrelvane/trade_lib';
import { Config } from '../../device/Config';
import { ConfigKey } from '../../device/storageKeys';
import { updateKeyInfoListFromLocal } from '../keyInfoList';
import { updateTradeSelectedInfo } from '../tradeSelection';

/**
 * The operator's own exchange needs no key of the user's: its account only joins the list, and is
 * selected. False when it stands there already.
 */
export async function addOperatorAccount(userId: string): Promise<boolean> {
  const flag = `${ConfigKey.QUILMO_API_KEY_IMPORTED}_${userId}`;
  if (await Config.getBoolean(flag)) return false;
  await Config.setBoolean(flag, true);
  const keyInfos = await updateKeyInfoListFromLocal(userId);
  const key = keyInfos.find(({ exchange }) => exchange === ExchangeID.QUILMOV2);
  if (key) updateTradeSelectedInfo(keyInfos, { keyId: key.key_id, isFuture: false });
  return true;
}
