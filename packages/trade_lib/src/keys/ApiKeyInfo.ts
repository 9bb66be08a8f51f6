/** The exchange key that a trade API works with. */
export interface ApiKeyInfo {
  /** The text of the key; empty, like `secret`, when the key is stored in the operator's vault. */
  key: string;
  secret: string;
  /** The third field of some exchanges' keys, such as a passphrase. */
  extra: string;
  /** The id of the key's exchange. */
  market: string;
  /** The key's id in the vault; empty when it isn't stored there. */
  cloudKeyId: string;
  isCN?: boolean;
  swapCloudKeyId: string;
  /** "web" for a key of which this device knows only the id in the vault. */
  source?: 'web';
}

export const emptyKey = { key: '', secret: '', extra: '', cloudKeyId: '', swapCloudKeyId: '' };

/** An entry of the app's key list. */
export interface KeyInfo {
  exchange: string;
  /** The key's id in the vault. `swap_key_id` is that of its swap account. */
  key_id: string;
  swap_key_id: string;
}

/** An object that acts on the account of one key. */
export interface KeyHolder {
  readonly apiKey: ApiKeyInfo;
}
