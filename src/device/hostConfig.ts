/*
 * Turns the native part's optional address table into the base addresses of the services.
 * selectHostTable picks one whole table; resolveHosts then looks up each service in it for a
 * locale and fills gaps from the production table. So a native table can replace a few addresses
 * and leave out the rest.
 */
import { isNumber, isRecordWith } from '@kestrelvane/trade_lib';
import { BETA_HOSTS, type HostEntry, type HostKey, PRODUCTION_HOSTS } from './hostTable';
import { parseJson } from './storedValue';

/**
 * The addresses of the services. A table from the native part may lack services that this build
 * knows.
 */
type HostTable = { readonly version: number } & Partial<Record<HostKey, HostEntry>>;

/**
 * Names the version alone, so a table without some services passes. With equal versions, the
 * native table wins over the built-in one.
 */
const isCurrentTable = isRecordWith<HostTable>({
  version: (version) => isNumber(version) && version >= PRODUCTION_HOSTS.version,
});

interface HostTableOptions {
  useBetaApi: boolean;
  /** The native part's table of the services' addresses, as JSON text. */
  nativeTable: string | undefined;
}

export function selectHostTable({ useBetaApi, nativeTable }: HostTableOptions): HostTable {
  // Comes first, so that beta services ignore a native table of any version.
  if (useBetaApi) return BETA_HOSTS;
  const table = parseJson(nativeTable ?? '');
  return isCurrentTable(table) ? table : PRODUCTION_HOSTS;
}

/** The base address of every service, without a trailing "/". */
export type HostConfig = ReturnType<typeof resolveHosts>;

export function resolveHosts(table: HostTable, locale: string) {
  const host = (key: HostKey): string => {
    const entry = table[key];
    // Unlike "??", "||" also passes over an empty address. A locale without an entry, such as
    // "ja", gets the "en" address.
    return entry?.[locale] || entry?.en || PRODUCTION_HOSTS[key].en;
  };

  // API versions are added here, so tables must leave them out: an address that ends in
  // "/strategy" becomes "/strategy/v1.8".
  return {
    version: table.version,
    webHost: host('webHost'),
    tradeServiceHost: `${host('tradeServiceHost')}/v1.8`,
    accountServiceHost: host('accountServiceHost'),
    tradeHost: host('tradeHost'),
    klineHost: host('klineHost'),
    tickerHost: host('tickerHost'),
    tradeRPCHost: host('tradeRPCHost'),
    tradeFundHost: host('tradeFundHost'),
    coinCapHost: host('coinCapHost'),
    iconHost: host('iconHost'),
    configHost: host('configHost'),
    feedHost: `${host('feedHost')}/v1.5/feed`,
    avatarHost: host('avatarHost'),
    webSocketHost: host('webSocketHost'),
    accountWebSocketHost: host('accountWebSocketHost'),
    bountyHost: `${host('bountyHost')}/v1.0`,
    fundHost: host('fundHost'),
    pushHost: host('pushHost'),
    publicApiHost: `${host('publicApiHost')}/v1`,
    futureApiHost: `${host('futureApiHost')}/v1`,
    manageApiHost: `${host('manageApiHost')}/v1`,
    brokerApiHost: `${host('brokerApiHost')}/v1`,
    walletApiHost: `${host('walletApiHost')}/v1`,
    quilmoSpotApiHost: `${host('quilmoSpotApiHost')}/v1`,
    accountBookHost: host('accountBookHost'),
    rankHost: host('rankApiHost'),
  };
}
