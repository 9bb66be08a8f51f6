/*
 * Checks the portfolio fetchers against local imitations of four exchanges, and the factory that
 * picks a fetcher for each exchange. The setup installs the host services, loads the clients,
 * starts the exchanges and points the shared host table at them. The tests share one account and
 * the exchanges' clock, so a test that changes the clock has to set it back. Other tests look at
 * error records and at the list of exchanges that the factory offers.
 */
import { firstValueFrom } from 'rxjs';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { bitForex } from '../../../../services/exchanges/protocols/bitForex';
import { bitMax } from '../../../../services/exchanges/protocols/bitMax';
import { coinPark } from '../../../../services/exchanges/protocols/coinPark';
import { okex } from '../../../../services/exchanges/protocols/okex';
import { type LocalExchanges, startLocalExchanges } from '../../../../services/exchanges/server';
import { installHostServices } from '../__fixtures__/hostServices';
import { exchangeHosts } from '../exchangeClients/exchangeHosts';
import { checkPortfolioUseCloud } from '../exchanges/capabilityQueries';
import { ExchangeID } from '../exchanges/ExchangeID';
import { loadExchangeClients } from '../loadExchangeClients';
import { KVCloudFetcherAdapter } from './cloudFetchers';
import { ExchangeAdapterFetcher } from './ExchangeAdapterFetcher';
import { FetcherFactory } from './FetcherFactory';
import { FetcherStdConnector } from './FetcherStdConnector';
import { OKExFetcher } from './OKExFetcher';

let exchanges: LocalExchanges;
beforeAll(async () => {
  installHostServices();
  await loadExchangeClients();
  exchanges = await startLocalExchanges({ bitMax, okex, coinPark, bitForex });
  // The entries are overwritten in place, so code that looks up its host at request time, as
  // `OKExFetcher` does, reaches the local servers.
  for (const name of ['bitMax', 'okex', 'coinPark', 'bitForex'] as const) {
    exchangeHosts[name].rest = exchanges.addressOf(name);
  }
  // The zero balance of ETH shows which fetchers keep empty currencies.
  exchanges.core.openAccount('k', 's', { BTC: 2, ETH: 0, USDT: 0.2 });
});
afterAll(() => exchanges.close());

const key = { apiKey: 'k', apiSecret: 's' };
const btc = { currency: 'BTC', free: 2, used: 0, total: 2 };
const usdt = { currency: 'USDT', free: 0.2, used: 0, total: 0.2 };

// Of these four, BitMax reports ETH with zeros, while the others leave it out. The OKEx rows are
// sums of both accounts: 2 + 1 = 3 BTC and 0.2 + 0.1 = 0.3 USDT, the latter exact because of
// decimal addition.
it.each([
  [
    ExchangeID.BITMAX,
    ExchangeAdapterFetcher,
    [btc, { ...btc, currency: 'ETH', free: 0, total: 0 }, usdt],
  ],
  [ExchangeID.COINPARK, FetcherStdConnector, [btc, usdt]],
  [ExchangeID.BITFOREX, FetcherStdConnector, [btc, usdt]],
  // OKEx also has a funding wallet, which holds half as much as the spot account.
  [
    ExchangeID.OKEX,
    OKExFetcher,
    [
      { ...btc, free: 3, total: 3 },
      { ...usdt, free: 0.3, total: 0.3 },
    ],
  ],
])('reads the balances of %s', async (id, Kind, balances) => {
  const fetcher = FetcherFactory.create(id, key);
  expect(fetcher).toBeInstanceOf(Kind);
  expect(fetcher.exchangeName()).toBe(id);
  // Turn off the pauses between requests: only real exchanges need them.
  if (fetcher instanceof FetcherStdConnector) fetcher.exchange.enableRateLimit = false;
  expect(await firstValueFrom(fetcher.fetchBalance())).toEqual(balances);
  // These fetchers read balances but no orders, which they show by returning undefined instead of
  // a stream.
  expect(fetcher.fetchOrder()).toBeUndefined();
});

it('reads accounts with a third key field, and accounts whose exchange sends only the total', async () => {
  const coinmate = new FetcherStdConnector(ExchangeID.COINMATE, { ...key, phrase: '7' });
  // The client throws if a credential it requires is missing, so `true` means that the phrase
  // arrived in the third field.
  expect(coinmate.exchange.checkRequiredCredentials()).toBe(true);
  const ownClient = new FetcherStdConnector(ExchangeID.BITFOREX, { ...key, phrase: '7' });
  expect(ownClient.exchange.password).toBe('7');

  const coinspot = new FetcherStdConnector(ExchangeID.COINSPOT, key);
  // Replaces the network call with an answer that has a total and nothing else. The fetcher must
  // then report all of it as free: 2 free, 0 used.
  coinspot.exchange.fetchBalance = async () => {
    const BTC = { total: '2' };
    return coinspot.exchange.safeBalance({ BTC });
  };
  expect(await firstValueFrom(coinspot.fetchBalance())).toEqual([btc]);
});

it('fetches the time of OKEx once, and signs requests with it', async () => {
  // Puts the exchange's clock one hour ahead of the device's.
  exchanges.core.clockAhead = 60 * 60 * 1000;
  const before = exchanges.requests.length;
  const fetcher = new OKExFetcher(key);
  await firstValueFrom(fetcher.fetchBalance());
  await firstValueFrom(fetcher.fetchBalance());
  // One request for the time, then wallet and account for each of the two calls: 1 + 2 × 2 = 5.
  // Fetching the time for every signed request would make 8.
  expect(exchanges.requests.length - before).toBe(5);
  // The exchanges are shared by the whole file, so the clock is set back for the tests that
  // follow.
  exchanges.core.clockAhead = 0;
});

it("reports the exchange's error, and what is wrong with a key", async () => {
  const wrong = { ...key, apiSecret: 'x' };
  const okexBalance = FetcherFactory.create(ExchangeID.OKEX, wrong).fetchBalance();
  // The wallet is asked first, so its path is the one in the error; the spot account isn't
  // requested after that.
  await expect(firstValueFrom(okexBalance)).rejects.toMatchObject({
    statusCode: '50113',
    queryPath: '/api/account/v3/wallet',
  });
  // This fetcher names the operation instead of a URL path, and puts the exchange's answer into
  // `errorText`.
  const coinParkBalance = FetcherFactory.create(ExchangeID.COINPARK, wrong).fetchBalance();
  await expect(firstValueFrom(coinParkBalance)).rejects.toMatchObject({
    exchange: ExchangeID.COINPARK,
    queryPath: 'BALANCE',
    errorText: expect.stringContaining('3025'),
  });
  const noSecret = { apiKey: 'k', apiSecret: '' };
  const balanceOf = (id: string) =>
    firstValueFrom(FetcherFactory.create(id, noSecret).fetchBalance());
  await expect(balanceOf(ExchangeID.ACX)).rejects.toMatchObject({
    responseBody: expect.stringContaining('Invalid API Secret'),
  });
  await expect(balanceOf(ExchangeID.COBINHOOD)).rejects.toMatchObject({
    errorText: expect.stringContaining("isn't available here"),
  });
  await expect(balanceOf(ExchangeID.BITMAX)).rejects.toMatchObject({
    exchange: ExchangeID.BITMAX,
    errorText: 'Error: Invalid API secret.',
  });
});

/**
 * Exchanges that are offered, although nothing can read their accounts. A new exchange doesn't
 * belong here, but into `ConnectorClientFactory`.
 */
const exchangesWithoutClient: readonly string[] = [
  ExchangeID.BINANCE,
  ExchangeID.BITSTAMP,
  ExchangeID.BITTREX,
  ExchangeID.CEX_IO,
  ExchangeID.COINBASE,
  ExchangeID.HITBTC,
  ExchangeID.HUOBI,
  ExchangeID.KRAKEN,
  ExchangeID.KUCOIN,
  ExchangeID.POLONIEX,
  ExchangeID.YOBIT,
  ExchangeID.BITBANK,
  ExchangeID.COINBENE,
  ExchangeID.QUOINE,
  ExchangeID.SHUBAO,
  ExchangeID.QRYPTOS,
  ExchangeID.WEX,
];

it('offers exchanges in a useful order, and creates the right fetcher for each', () => {
  const config = FetcherFactory.getConfig();
  const ids = config.map(({ id }) => id);
  const weights = config.map(({ weight }) => weight);
  // `toSorted` returns a copy and keeps equal weights in place, so this checks descending order
  // without touching `weights`.
  expect(weights).toEqual(weights.toSorted((a, b) => b - a));
  const { ACX, BINANCE, BITGET, BITFINEX, KRAKEN, QUILMOV2 } = ExchangeID;
  const examples: readonly string[] = [QUILMOV2, BINANCE, BITFINEX, KRAKEN, ACX];
  // `filter` keeps the order of the configuration, so equality means that the five examples appear
  // in just this order.
  expect(ids.filter((id) => examples.includes(id))).toEqual(examples);
  // Exchanges without a weight are ordered by beta flag, then by `onlyBalance`, then by id. Joined
  // as text, "false" sorts before "true", so 'false,false,kraken' precedes 'true,true,acx'
  // although acx comes first in the alphabet.
  const others = config
    .filter(({ weight }) => weight === 0)
    .map(({ id, versionBeta, onlyBalance }) => [versionBeta, onlyBalance, id].join());
  expect(others).toEqual([...others].sort());
  expect(others).toEqual(expect.arrayContaining(['false,false,kraken', 'true,true,acx']));
  const hidden = config.filter(({ supportPortfolio }) => !supportPortfolio).map(({ id }) => id);
  // Kraken and Binance must not be hidden, although Binance is among the exchanges for which the
  // factory has no client.
  expect([BITGET, BINANCE, KRAKEN].filter((id) => hidden.includes(id))).toEqual([BITGET]);

  const kindOf = (id: string) => {
    try {
      return FetcherFactory.create(id, key).constructor;
    } catch (error) {
      // The factory throws a plain string, so `===` is enough. Another error is returned as it is
      // and matches none of the expected kinds.
      return error === `Unsupported exchange: ${id}` ? 'unsupported' : error;
    }
  };
  const idsOf = (kind: unknown) => ids.filter((id) => kindOf(id) === kind);
  // Compares order too, so `exchangesWithoutClient` has to list its ids in the order of the
  // configuration.
  expect(idsOf('unsupported')).toEqual(exchangesWithoutClient);
  // OKEx is added by hand: `checkPortfolioUseCloud` counts it as a cloud exchange, but the factory
  // creates an `OKExFetcher` for it.
  expect([...idsOf(KVCloudFetcherAdapter), ExchangeID.OKEX].sort()).toEqual(
    ids.filter(checkPortfolioUseCloud).sort(),
  );
  expect(idsOf(FetcherStdConnector)).toContain(ExchangeID.ACX);
});
