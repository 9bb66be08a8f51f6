import { type ApiKeyInfo, ErrorGenerate } from '@kestrelvane/trade_lib';
import { defer, type Observable } from 'rxjs';

/** The app's check for a key. The stream emits any value as soon as the key can be used. */
export type RetrieveApi = (key: ApiKeyInfo) => Observable<unknown>;

let installed: RetrieveApi | undefined;

/**
 * Installs the app's check for keys. This file is separate, so that startup doesn't load the
 * balances.
 */
export function initLib(retrieveApi: RetrieveApi): void {
  installed = retrieveApi;
}

export const getRetrieveApi = (): RetrieveApi | undefined => installed;

export const untilUsable: RetrieveApi = (key) =>
  defer(() => {
    if (!installed) throw ErrorGenerate.generateError(-1, 'no way to the key is installed');
    return installed(key);
  });
