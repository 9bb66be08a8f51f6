/*
 * Creates the client for the account service and turns the service's user record into the
 * `AccountInfo` of the store. The debug flag and, if the build has one, the RSA key are set on the
 * shared config while this module loads, so they are in place before `createAccountClient` can
 * run.
 */
import { KVAccount, KVAccountConfig, type UserInfo } from '@kestrelvane/account_client';
import { buildSettings } from '../device/buildSettings';
import { Constants } from '../device/Constants';
import { getHostConfig } from '../device/HostConfigManager';
import type { AccountInfo } from '../store/AppStoreState';
import { isUserProfile } from './isUserProfile';

const DEFAULT_AVATAR = 'default.png';

KVAccountConfig.DEBUG = Constants.debug;
if (buildSettings.accountPublicKey) KVAccountConfig.RSAPublicKey = buildSettings.accountPublicKey;

export const createAccountClient = (): KVAccount =>
  new KVAccount(
    `kestrelvane_${Constants.os}_${Constants.version}`,
    Constants.deviceId,
    getHostConfig().accountServiceHost,
  );

/**
 * Without a `head_path`, the address ends in the default picture: `<avatarHost>/default.png`.
 */
const toAccountInfo = ({ user_id, accounts, nickname, head_path }: UserInfo): AccountInfo => ({
  isInitialized: true,
  userId: user_id,
  accounts,
  nickname,
  avatar: `${getHostConfig().avatarHost}/${head_path || DEFAULT_AVATAR}`,
});

export async function fetchAccountInfo(client: KVAccount): Promise<AccountInfo> {
  const info = toAccountInfo(await client.getUserInfo());
  // Checks the converted object, not the raw answer. A failed check rejects the promise, just like
  // a failed request.
  if (!isUserProfile(info)) throw new Error('The service sent no readable account');
  return info;
}
