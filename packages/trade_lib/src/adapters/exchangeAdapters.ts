import { isBotTradeSupported } from '../exchanges/capabilityQueries';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { BaseBotApiAdapter } from './BaseBotApiAdapter';
import type { BaseTradingApi } from './BaseTradingApi';
import { createLocalAdapter } from './localAdapters';

export type AdapterChooser = (apiKey: ApiKeyInfo) => BaseTradingApi;

type BotAdapterClass = new (apiKey: ApiKeyInfo) => BaseBotApiAdapter;

/**
 * Creates an `AdapterChooser`. On exchanges where the operator runs bots, it creates a
 * `BotAdapter`. On others it calls `otherwise`, which by default creates the adapter that trades
 * directly with the exchange. The classes that are passed to it only carry the name by which other
 * programs know an adapter.
 */
function chooser(
  BotAdapter: BotAdapterClass,
  otherwise: AdapterChooser = createLocalAdapter,
): AdapterChooser {
  return (apiKey) =>
    isBotTradeSupported(apiKey.market) ? new BotAdapter(apiKey) : otherwise(apiKey);
}

const failWithoutLocalAdapter = (name: string) => (): never => {
  throw `cannot instance ${name} with local logic!`;
};

export const getBiBoxClassAdapter = chooser(
  class BiboxBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getBigoneClassAdapter = chooser(
  class BigoneBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getBinanceClassAdapter = chooser(
  class BinanceBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getBitfinexClassAdapter = chooser(
  class BitfinexBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getBitforexClassAdapter = chooser(
  class BitforexBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getBithumbClassAdapter = chooser(
  class BithumbBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getBitmaxClassAdapter = chooser(
  class BitmaxBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getBittrexClassAdapter = chooser(
  class BittrexBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getBitzClassAdapter = chooser(
  class BitzBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getCoinexClassAdapter = chooser(
  class CoinexBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getCoinParkClassAdapter = chooser(
  class CoinParkBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getCoinTigerClassAdapter = chooser(
  class CoinTigerBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getCryptopiaClassAdapter = chooser(
  class CryptopiaBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getFcoinClassAdapter = chooser(
  class FCoinBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getGateIOClassAdapter = chooser(
  class GateIOBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getGDAXClassAdapter = chooser(
  class GDAXBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getHadaxClassAdapter = chooser(
  class HadaxBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getHitBTCClassAdapter = chooser(
  class HitBTCBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getHuobiClassAdapter = chooser(
  class HuobiBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getIndodaxClassAdapter = chooser(
  class IndodaxBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getKucoinClassAdapter = chooser(
  class KucoinBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getOkexClassAdapter = chooser(
  class OkexExBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getPoloniexClassAdapter = chooser(
  class PoloniexBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getUEXClassAdapter = chooser(class UEXBotAPIAdapterImpl extends BaseBotApiAdapter {});
export const getZbClassAdapter = chooser(class ZbBotAPIAdapterImpl extends BaseBotApiAdapter {});
export const getLiquidClassAdapter = chooser(
  class LiquidBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getLBankClassAdapter = chooser(
  class LBankBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getCoinbaseProClassAdapter = chooser(
  class CoinbaseProBotAPIAdapterImpl extends BaseBotApiAdapter {},
);
export const getShuBaoClassAdapter = chooser(
  class ShuBaoBotAPIAdapterImpl extends BaseBotApiAdapter {},
  failWithoutLocalAdapter('ShuBao'),
);
export const getBitbnsClassAdapter = chooser(
  class BitbnsBotAPIAdapterImpl extends BaseBotApiAdapter {},
  failWithoutLocalAdapter('bitbns'),
);

/**
 * Chooses the adapter of exchanges in the capability table that have neither a chooser of their own
 * nor a registered adapter that trades directly with them.
 */
export const getBotCustomClassAdapter = chooser(
  class BotCustomAPIAdapterImpl extends BaseBotApiAdapter {},
  failWithoutLocalAdapter('bot custom'),
);
