import { capitalize } from '../../keys/identifierText';
import { PrecisionMode } from '../ExchangeClient';
import { Exchange, type LibraryConfig } from './library';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

/** Request paths ("market/ticker") by group ("public") and method ("get"). */
type RequestTable = Readonly<Record<string, Readonly<Record<string, readonly string[]>>>>;

const operationName = (group: string, method: string, path: string): string =>
  group +
  capitalize(method) +
  path
    .split(/[^A-Za-z0-9]/)
    .map(capitalize)
    .join('');

/**
 * Base of our own exchange classes. Creates a method, such as `publicGetMarketTicker`, for each
 * request that a class lists under `api`. The library's base class no longer does so.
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
