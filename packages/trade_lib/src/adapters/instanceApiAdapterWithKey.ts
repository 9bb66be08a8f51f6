import { isBotTradeSupported } from '../exchanges/capabilityQueries';
import { ExchangeID } from '../exchanges/ExchangeID';
import { MARKET_ORDER_SUPPORT_DESC } from '../exchanges/marketOrderSupportDesc';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { BaseTradingApi } from './BaseTradingApi';
import * as adapters from './exchangeAdapters';
import { createLocalAdapter, hasLocalAdapter } from './localAdapters';

const choosers = new Map<string, adapters.AdapterChooser>([
  [ExchangeID.BIBOX, adapters.getBiBoxClassAdapter],
  [ExchangeID.BIGONE, adapters.getBigoneClassAdapter],
  [ExchangeID.BINANCE, adapters.getBinanceClassAdapter],
  [ExchangeID.BITFINEX, adapters.getBitfinexClassAdapter],
  [ExchangeID.BITFOREX, adapters.getBitforexClassAdapter],
  [ExchangeID.BITHUMB, adapters.getBithumbClassAdapter],
  [ExchangeID.BITMAX, adapters.getBitmaxClassAdapter],
  [ExchangeID.BITTREX, adapters.getBittrexClassAdapter],
  [ExchangeID.BITZ, adapters.getBitzClassAdapter],
  [ExchangeID.COINEX, adapters.getCoinexClassAdapter],
  [ExchangeID.COINPARK, adapters.getCoinParkClassAdapter],
  [ExchangeID.COINTIGER, adapters.getCoinTigerClassAdapter],
  [ExchangeID.CRYPTOPIA, adapters.getCryptopiaClassAdapter],
  [ExchangeID.FCOIN, adapters.getFcoinClassAdapter],
  [ExchangeID.GATE_IO, adapters.getGateIOClassAdapter],
  [ExchangeID.GDAX, adapters.getGDAXClassAdapter],
  [ExchangeID.HADAX, adapters.getHadaxClassAdapter],
  [ExchangeID.HITBTC, adapters.getHitBTCClassAdapter],
  [ExchangeID.HUOBI, adapters.getHuobiClassAdapter],
  [ExchangeID.INDODAX, adapters.getIndodaxClassAdapter],
  [ExchangeID.KUCOIN, adapters.getKucoinClassAdapter],
  [ExchangeID.OKEX, adapters.getOkexClassAdapter],
  [ExchangeID.POLONIEX, adapters.getPoloniexClassAdapter],
  [ExchangeID.UEX, adapters.getUEXClassAdapter],
  [ExchangeID.ZB, adapters.getZbClassAdapter],
  [ExchangeID.LIQUID, adapters.getLiquidClassAdapter],
  [ExchangeID.LBANK, adapters.getLBankClassAdapter],
  [ExchangeID.COINBASEPRO, adapters.getCoinbaseProClassAdapter],
  [ExchangeID.SHUBAO, adapters.getShuBaoClassAdapter],
  [ExchangeID.BITBNS, adapters.getBitbnsClassAdapter],
]);

/** Exchanges for which `forceLocal` is ignored: no adapter trades directly with them. */
const botOnly = new Set<string>([ExchangeID.BITBNS, ExchangeID.SHUBAO]);

/** Creates the adapter that suits the key's exchange, whose id is case-sensitive. */
export function instanceApiAdapterWithKey(apiKey: ApiKeyInfo, forceLocal = false): BaseTradingApi {
  const { market } = apiKey;
  const choose = choosers.get(market);
  if (choose) {
    return forceLocal && !botOnly.has(market) ? createLocalAdapter(apiKey) : choose(apiKey);
  }
  if (!Object.hasOwn(MARKET_ORDER_SUPPORT_DESC, market)) throw `Unsupported market: ${market}`;
  const tradesDirectly = forceLocal || !isBotTradeSupported(market);
  return tradesDirectly && hasLocalAdapter(market)
    ? createLocalAdapter(apiKey)
    : adapters.getBotCustomClassAdapter(apiKey);
}
