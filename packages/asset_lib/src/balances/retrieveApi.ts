import { type ApiKeyInfo, ErrorGenerate } from '@kestrelvane/trade_lib';
import { defer, type Observable } from 'rxjs';

/** Tells, by giving any value, that a key can be used. */
export type RetrieveApi = (key: ApiKeyInfo) => Observable<unknown>;

let installed: RetrieveApi | undefined;

/** Installs the app's way to a key. It lies apart, so that a start doesn't load the balances. */
export function initLib(retrieveApi: RetrieveApi): void {
  installed = retrieveApi;
}

export const getRetrieveApi = (): RetrieveApi | undefined => installed;

export const untilUsable: RetrieveApi = (key) =>
  defer(() => {
    if (!installed) throw ErrorGenerate.generateError(-1, 'no way to the key is installed');
    return installed(key);
  });
