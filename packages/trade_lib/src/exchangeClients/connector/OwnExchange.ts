import { PrecisionMode } from '../ExchangeClient';
import { Exchange, type LibraryConfig } from './library';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

/** By group ("public"), method ("get") and path ("market/ticker"). */
type RequestTable = Readonly<Record<string, Readonly<Record<string, readonly string[]>>>>;

export type RequestOperation = (params?: object) => Promise<unknown>;

const capitalised = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);

const operationName = (group: string, method: string, path: string): string =>
  group +
  capitalised(method) +
  path
    .split(/[^A-Za-z0-9]/)
    .map(capitalised)
    .join('');

/**
 * The base of exchange classes that are written here. The library's own base no longer makes an
 * operation of each request that a class lists under `api`: `publicGetMarketTicker` and the like.
 */
export class OwnExchange extends transfer2ConnectorClass(Exchange) {
  override describe(): Record<string, unknown> {
    const own = { precisionMode: PrecisionMode.decimals };
    return this.deepExtend(super.describe(), own);
  }

  constructor(config: LibraryConfig = {}) {
    super(config);
    const { api = {} } = this.describe() as { api?: RequestTable };
    for (const [group, methods] of Object.entries(api)) {
      for (const [method, paths] of Object.entries(methods)) {
        for (const path of paths) {
          Object.defineProperty(this, operationName(group, method, path), {
            value: (params: object = {}) => this.request(path, group, method.toUpperCase(), params),
            writable: true,
            configurable: true,
          });
        }
      }
    }
  }
}
