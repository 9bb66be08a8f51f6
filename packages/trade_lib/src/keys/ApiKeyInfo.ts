/** The exchange key that a trade API works with. */
export interface ApiKeyInfo {
  /** Empty while the key lies in the operator's vault, as `secret` is. */
  key: string;
  secret: string;
  /** The third field that some exchanges ask for, a pass phrase for instance. */
  extra: string;
  /** Exchange id. */
  market: string;
  /** The key's id in the vault; empty when it does not lie there. */
  cloudKeyId: string;
  isCN?: boolean;
  swapCloudKeyId: string;
  /** "web" when only the vault holds the key itself. */
  source?: 'web';
}

/** For keys of which less is known. */
export const emptyKey = { key: '', secret: '', extra: '', cloudKeyId: '', swapCloudKeyId: '' };

/** A key as the app's key list holds it. */
export interface KeyInfo {
  exchange: string;
  /** Its ids in the vault. */
  key_id: string;
  swap_key_id: string;
}

/** Whatever acts on the account of one key. */
export interface KeyHolder {
  readonly apiKey: ApiKeyInfo;
}
