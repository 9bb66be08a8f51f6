/*
 * Holds the record of services that the app installs, and forwards the library's calls to it. The
 * app calls `setTradeDependency` first; after that `multi` tells waiting code that it can start.
 * Most methods go through `installed` or `installedWith`, which throw if the record or the wanted
 * service is missing. The one instance is shared through `getTradeDependencyInstance`.
 */
import { AsyncSubject, type Observable, Subject } from 'rxjs';
import { type AppState, type LogLevel, PRODUCT_TYPE } from '../enums/hostEnums';
import { expect } from '../errors/expect';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { TradingToken, TradingTokenRequest } from '../keys/TradingToken';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import type { Ticker } from '../pairs/Ticker';
import type { RunTimeHost, StorageAdapter, TradeDependency } from './TradeDependency';

/** Gives the library access to the services that the app installs. */
class DataRetriver {
  private tradeDependency?: TradeDependency;

  /** Emits once, also to late subscribers, when the app has installed its services. */
  readonly multi = new AsyncSubject<'init_done'>();

  /**
   * A plain `Subject` keeps no value, so a late subscriber misses earlier states.
   */
  readonly appState = new Subject<AppState>();

  /**
   * Emits the id of each bot that this device created, restarted or stopped: a push about it should
   * follow.
   */
  readonly botChanges = new Subject<string>();

  /**
   * The record is stored before the event, as subscribers run at once and may call services. An
   * `AsyncSubject` delivers its value on completion, hence both calls. Installing again replaces
   * the record, but `multi` doesn't emit a second time.
   */
  setTradeDependency(record: TradeDependency): void {
    this.tradeDependency = record;
    this.multi.next('init_done');
    this.multi.complete();
  }

  getProductType(): PRODUCT_TYPE {
    // Works before the installation too, with `KV` as the default.
    return this.tradeDependency ? this.tradeDependency.getPlatform() : PRODUCT_TYPE.KV;
  }

  /** The app's own storage; the library's `getLocalStorage` wraps it in streams. */
  getLocalStorage(): StorageAdapter {
    return this.installed().instanceLocalStorage();
  }

  log(level: LogLevel, tag: string, message: string): void {
    // Messages are dropped without an error if there is no record or the app has no `log`.
    this.tradeDependency?.log?.(level, tag, message);
  }

  getMarketSymbol(market: string): ExchangeSymbol[] {
    return this.installed().getMarketSymbol(market);
  }

  getMarketSymbolAsync(market: string): Observable<ExchangeSymbol[]> {
    return this.installed().getMarketSymbolAsync(market);
  }

  recordAppRuntimeStateEvent(name: unknown, value: unknown, extra: unknown): void {
    // The record is required here, while the service itself is optional.
    this.installed().recordRuntimeStatusEvent?.(name, value, extra);
  }

  getTickerWsStream(): Observable<Record<string, Ticker>> {
    return this.installed().getTickerWsStream();
  }

  getTradingToken(key: TradingTokenRequest, rejectedToken?: string): Observable<TradingToken> {
    return this.installed().getTradingToken(key, rejectedToken);
  }

  getAccessToken(): Observable<string> {
    return this.installed().getAccessToken();
  }

  requireAccessToken(rejectedToken?: string): Observable<string> {
    const host = this.installed();
    // An app without `requireAccessToken` is asked for its usual token, and `rejectedToken` is
    // then not passed on.
    return host.requireAccessToken?.(rejectedToken) ?? host.getAccessToken();
  }

  getApiKeyCloudId(apiKey: string): Observable<string> {
    return this.installedWith('getApiKeyId').getApiKeyId(apiKey);
  }

  isSupportV2(market: string): boolean {
    return this.installedWith('isSupportV2').isSupportV2(market);
  }

  getRSAPublicKey(): Observable<string> {
    return this.installedWith('getRSAPublicKey').getRSAPublicKey();
  }

  getRunTimeHost(): RunTimeHost {
    return this.installed().getRunTimeHost();
  }

  getApiKeyInfoWithMarket(market: string): Observable<ApiKeyInfo | null | undefined> {
    return this.installedWith('getApiKeyInfoWithMarket').getApiKeyInfoWithMarket(market);
  }

  getIsChina(): boolean {
    return this.installedWith('getIsChina').getIsChina();
  }

  reportSignatureTimeoutData(data: unknown): void {
    this.installedWith('reportSignatureTimeoutData').reportSignatureTimeoutData(data);
  }

  refreshApiCloudKeyId(cloudKeyId: string, apiKey: string): Observable<unknown> {
    return this.installedWith('refreshApiCloudKeyId').refreshApiCloudKeyId(cloudKeyId, apiKey);
  }

  reportKVRequestError(error: unknown): void {
    this.installedWith('reportKVRequestError').reportKVRequestError(error);
  }

  /** Whether the app provides this optional service. */
  offers(slot: keyof TradeDependency): boolean {
    // False before the installation as well, so callers can ask at any time without an exception.
    return this.tradeDependency?.[slot] !== undefined;
  }

  private installed(): TradeDependency {
    return expect(this.tradeDependency).to.not.be.empty();
  }

  /**
   * For services that an app may leave out. It returns the whole record instead of the function,
   * so the service is called as a method and keeps its `this`.
   */
  private installedWith<K extends keyof TradeDependency>(slot: K) {
    return expect(this.installed()).to.have.property(slot);
  }
}

let instance: DataRetriver | undefined;

export function getTradeDependencyInstance(): DataRetriver {
  // Created on first use; later calls get the same object, so streams subscribed to before the
  // installation stay valid.
  instance ??= new DataRetriver();
  return instance;
}
