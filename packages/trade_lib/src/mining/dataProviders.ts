import { CoinBig } from '../exchangeClients/older/CoinBig';
import { CoinEx } from '../exchangeClients/older/CoinEx';
import { CoinPark } from '../exchangeClients/older/CoinPark';
import { FCoin } from '../exchangeClients/older/FCoin';
import { OCX } from '../exchangeClients/older/OCX';
import { TopOne } from '../exchangeClients/older/TopOne';
import type { ClientApiKey, TradeDataProvider } from '../exchangeClients/older/TradeDataProvider';
import { ExchangeID } from '../exchanges/ExchangeID';

/**
 * The exchange ids of CoinBig and CoinPark, two of the exchanges for which `getTradeDataProvider`
 * creates clients.
 */
export const MiningMarket = {
  COINBIG: ExchangeID.COINBIG,
  COINPARK_CC: ExchangeID.COINPARK,
} as const;

const providers = new Map<string, new (key: ClientApiKey) => TradeDataProvider>([
  [MiningMarket.COINPARK_CC, CoinPark],
  [ExchangeID.COINEX, CoinEx],
  [MiningMarket.COINBIG, CoinBig],
  [ExchangeID.FCOIN, FCoin],
  [ExchangeID.OCX, OCX],
  [ExchangeID.TOP_ONE, TopOne],
]);

/** Creates the client of an exchange, if there is one. Ids are case-sensitive. */
export function getTradeDataProvider(
  market: string,
  key: ClientApiKey,
): TradeDataProvider | undefined {
  const Provider = providers.get(market);
  return Provider && new Provider(key);
}

/** How many keys of an exchange `TradeMineEngine` uses together. */
export const getMarketTradeApiKeyCount = (market: string): number =>
  market.toLowerCase() === ExchangeID.TOP_ONE ? 1 : 2;
