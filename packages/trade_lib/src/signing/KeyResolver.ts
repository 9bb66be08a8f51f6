import { catchError, concatMap, defaultIfEmpty, map, type Observable, of, take } from 'rxjs';
import { memberOf } from '../checks/fromOutside';
import { AppState } from '../enums/hostEnums';
import { ExchangeID } from '../exchanges/ExchangeID';
import { whenSignedIn, withAccountToken } from '../http/accountToken';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { encryptApiKey } from '../keys/encryptApiKey';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';
import type { BaseTokenManager } from './BaseTokenManager';
import { ClientTradingTokenManager } from './ClientTradingTokenManager';
import { Signer } from './Signer';
import { type CloudApiKeyInfo, postToVault, requestKeyList } from './vaultRequests';

export interface KeyUploadResult {
  /** Whether the vault holds the key. */
  result: boolean;
  keyId: string;
  /** The response or error that prevented the upload, as JSON. */
  msg?: string;
}

const KEY_NOT_FOUND = -3;

const NOT_UPLOADED: KeyUploadResult = { result: false, keyId: '' };

/**
 * The client of the vault in which the operator stores exchange keys. Keys are encrypted before the
 * upload, and identified by their vault id afterwards.
 */
export class KeyResolver {
  readonly clientTradingTokenManager = new ClientTradingTokenManager(() =>
    this.signer.serviceTime(),
  );
  readonly signer: Signer = new Signer(this.clientTradingTokenManager);
  private isInitialized = false;

  constructor() {
    const host = getTradeDependencyInstance();
    host.multi.subscribe(() => {
      this.isInitialized = true;
      this.signer.init();
    });
    host.appState.subscribe((state) => {
      if (state === AppState.enterToForeground && this.isInitialized) {
        this.signer.updateRecvTimestamp();
      }
    });
  }

  get requestSigner(): Signer {
    return this.signer;
  }

  get tradingTokenManager(): BaseTokenManager {
    return this.clientTradingTokenManager;
  }

  /**
   * Uploads a key to the vault. Fails with the service's own response when the vault rejects the
   * key.
   */
  uploadApiKeyInfo(key: ApiKeyInfo): Observable<KeyUploadResult> {
    // Don't upload a key of the operator's own exchange, which has put it into the vault itself.
    if (key.market === ExchangeID.QUILMOV2) {
      return of({ result: key.cloudKeyId !== '', keyId: key.cloudKeyId, msg: '' });
    }
    return withAccountToken((token) =>
      firstText(getTradeDependencyInstance().getRSAPublicKey()).pipe(
        concatMap((publicKey) => {
          const secret = token && publicKey && encryptApiKey(key, publicKey);
          if (!secret) return of(NOT_UPLOADED);
          return postToVault<{ key_id: string }>(token, '/key/save', {
            exchange: key.market,
            alias: '',
            secret,
          }).pipe(
            map((answer) => {
              if (answer.code !== 0 || !answer.data) {
                return { ...NOT_UPLOADED, msg: JSON.stringify(answer) };
              }
              // The same key may have been uploaded before with another secret.
              this.tradingTokenManager.forgetKey(answer.data.key_id);
              return { result: true, keyId: answer.data.key_id };
            }),
          );
        }),
      ),
    );
  }

  /** Emits whether the key is no longer in the vault, even if it was deleted before this call. */
  deleteKeyFromCloud(keyId: string): Observable<boolean> {
    this.tradingTokenManager.forgetKey(keyId);
    return whenSignedIn(
      (token) =>
        postToVault(token, '/key/delete', { key_id: keyId }).pipe(map(({ code }) => code === 0)),
      { otherwise: false },
    ).pipe(catchError((error) => of(memberOf(error, 'code') === KEY_NOT_FOUND)));
  }

  /** The user's keys in the vault; empty when the vault can't be reached. */
  getAllCloudApiKeyInfo(): Observable<CloudApiKeyInfo[]> {
    return whenSignedIn(
      (token) =>
        requestKeyList(token).pipe(map(({ code, data }) => (code === 0 && data ? data : []))),
      { otherwise: [] },
    ).pipe(catchError(() => of([])));
  }

  /** Uploads a key and lets the app store its new id. Never fails. */
  uploadApiKeyRefreshLocal(key: ApiKeyInfo): Observable<KeyUploadResult> {
    const host = getTradeDependencyInstance();
    return this.uploadApiKeyInfo(key).pipe(
      concatMap((uploaded) =>
        uploaded.result && host.offers('refreshApiCloudKeyId')
          ? host.refreshApiCloudKeyId(uploaded.keyId, key.key).pipe(
              take(1),
              map(() => uploaded),
              defaultIfEmpty(uploaded),
            )
          : of(uploaded),
      ),
      catchError((error) => of({ ...NOT_UPLOADED, msg: JSON.stringify(error) })),
    );
  }
}

let resolver: KeyResolver | undefined;

export function acquireKeyResolver(): KeyResolver {
  resolver ??= new KeyResolver();
  return resolver;
}
