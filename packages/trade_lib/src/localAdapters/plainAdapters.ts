/*
 * Connects each exchange to its client through the `apiImpl` field, which the base class works
 * with. The field is set after the base constructor has run, so `this.apiKey` is available there.
 * A client gets the whole key, only its key and secret, or these with the passphrase, depending on
 * what its constructor takes. Exchanges without a client class here get theirs by name from
 * `libraryClient`.
 */
import { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import { BiboxEx } from '../exchangeClients/connector/BiboxEx';
import { BithumbEx } from '../exchangeClients/connector/BithumbEx';
import { CoinbaseProEx } from '../exchangeClients/connector/CoinbaseProEx';
import { CryptopiaEx } from '../exchangeClients/connector/CryptopiaEx';
import { FcoinEx } from '../exchangeClients/connector/FcoinEx';
import { HitbtcEx } from '../exchangeClients/connector/HitbtcEx';
import { KuCoinEx } from '../exchangeClients/connector/KuCoinEx';
import { LBankEx } from '../exchangeClients/connector/LBankEx';
import { OkexEx } from '../exchangeClients/connector/OkexEx';
import { PoloniexEx } from '../exchangeClients/connector/PoloniexEx';
import { UexEx } from '../exchangeClients/connector/UexEx';
import { ZbEx } from '../exchangeClients/connector/ZbEx';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { credentials, credentialsWithPassphrase, libraryClient } from './libraryClient';

/*
 * The adapters of this file only add the client of their exchange to a base class. Those that need
 * more are in `otherAdapters`, or in files of their own.
 */

export class BiboxExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  /**
   * This client takes the whole key record, not the config made by `credentials`. The FCoin and
   * HitBTC clients below do the same.
   */
  override apiImpl = new BiboxEx(this.apiKey);
}
export class BigoneExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  /**
   * The name selects the client class, so it must be one that `exchangeClass` knows.
   */
  override apiImpl = libraryClient('bigone', credentials(this.apiKey));
}
export class BitforexExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = libraryClient('bitforex', credentials(this.apiKey));
}
export class BithumbExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new BithumbEx(credentials(this.apiKey));
}
export class CoinTigerExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = libraryClient('cointiger', credentials(this.apiKey));
}
export class CryptopiaExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new CryptopiaEx(credentials(this.apiKey));
}
export class FCoinExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new FcoinEx(this.apiKey);
}
export class GDAXExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  /**
   * The passphrase is in the `extra` field of the key, so plain `credentials` would leave it out.
   */
  override apiImpl = libraryClient('gdax', credentialsWithPassphrase(this.apiKey));
}
export class HitBTCExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new HitbtcEx(this.apiKey);
}
export class KucoinExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new KuCoinEx(credentialsWithPassphrase(this.apiKey));
}
export class OkexExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new OkexEx(credentialsWithPassphrase(this.apiKey));
}
export class PoloniexExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new PoloniexEx(credentialsWithPassphrase(this.apiKey));
}
export class ZbExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new ZbEx(credentials(this.apiKey));
}
export class LiquidExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  /**
   * The client can be created, but its requests fail with `ExchangeNotAvailable`. The error
   * therefore appears on the first call and not when the adapter is made.
   */
  override apiImpl = libraryClient('liquid', credentials(this.apiKey));
}
export class LBankExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new LBankEx(credentials(this.apiKey));
}
export class CoinbaseProExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new CoinbaseProEx(credentialsWithPassphrase(this.apiKey));
}

/**
 * Base of adapters that create their exchange client in `onCreateExchange`. The constructor calls
 * it, before any field of the subclass is set.
 */
export abstract class BaseExchangeAPIAdapterImplConnector extends BaseExchangeAPIAdapterImpl {
  /**
   * The key is passed as an argument so that an override needs no field of its own class, which
   * would still be undefined at this point.
   */
  override apiImpl = this.onCreateExchange(this.apiKey);
  /**
   * An implementation must return a client at once: the type excludes null and undefined, and the
   * result isn't awaited.
   */
  abstract onCreateExchange(apiKey: ApiKeyInfo): NonNullable<BaseExchangeAPIAdapterImpl['apiImpl']>;
}
export class UEXExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImplConnector {
  /**
   * This has to stay a method. An arrow function in a field would not exist yet when the base
   * class calls it.
   */
  onCreateExchange(apiKey: ApiKeyInfo): UexEx {
    return new UexEx(credentials(apiKey));
  }
}
