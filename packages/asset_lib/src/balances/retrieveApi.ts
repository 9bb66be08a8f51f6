import { type ApiKeyInfo, ErrorGenerate } from '@kestrelvane/trade_lib';
import { defer, type Observable } from 'rxjs';

/**
 * A function of the app that checks an exchange key. Its stream emits a value, whatever it is, as
 * soon as the key can be used.
 */
export type RetrieveApi = (key: ApiKeyInfo) => Observable<unknown>;

let installed: RetrieveApi | undefined;

/**
 * Sets the app's function that checks exchange keys. This file is separate, so that the app can
 * call it at startup without loading the code for balances.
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
