/*
 * Importing this module is enough to run it: it exports nothing and works through side effects. It
 * walks a table that pairs exchange ids with adapter classes and registers, under each id, a
 * function that builds the adapter from an API key. It then installs the connector clients. Both
 * registrations happen while the module loads, so it has to be imported before anything that
 * relies on them.
 */
import { type LocalAdapterMaker, registerLocalAdapter } from '../adapters/localAdapters';
import { CoinParkImpl } from '../exchangeClients/connector/CoinParkImpl';
import { ConnectorClientFactory } from '../exchangeClients/connector/ConnectorClientFactory';
import { installConnectorClients } from '../exchangeClients/connectorClients';
import { ExchangeID } from '../exchanges/ExchangeID';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { BinanceExchangeAPIAdapterImpl } from './BinanceExchangeAPIAdapterImpl';
import { BitfinexExchangeAPIAdapterImpl } from './BitfinexExchangeAPIAdapterImpl';
import { BitmaxExchangeAPIAdapterImpl } from './BitmaxExchangeAPIAdapterImpl';
import { BittrexExchangeAPIAdapterImpl } from './BittrexExchangeAPIAdapterImpl';
import { CoinParkExchangeAPIAdapterImpl } from './CoinParkExchangeAPIAdapterImpl';
import { GateIOExchangeAPIAdapterImpl } from './GateIOExchangeAPIAdapterImpl';
import {
  HadaxExchangeAPIAdapterImpl,
  HuobiExchangeAPIAdapterImpl,
} from './HuobiExchangeAPIAdapterImpl';
import * as other from './otherAdapters';
import * as plain from './plainAdapters';

/**
 * The result type is taken from `LocalAdapterMaker`, so when that type changes, the compiler
 * checks every class in the table against it.
 */
type AdapterClass = new (apiKey: ApiKeyInfo) => ReturnType<LocalAdapterMaker>;

const adapters: readonly (readonly [id: string, Adapter: AdapterClass])[] = [
  [ExchangeID.BIBOX, plain.BiboxExchangeAPIAdapterImpl],
  [ExchangeID.BIGONE, plain.BigoneExchangeAPIAdapterImpl],
  [ExchangeID.BINANCE, BinanceExchangeAPIAdapterImpl],
  [ExchangeID.BITFINEX, BitfinexExchangeAPIAdapterImpl],
  [ExchangeID.BITFOREX, plain.BitforexExchangeAPIAdapterImpl],
  [ExchangeID.BITHUMB, plain.BithumbExchangeAPIAdapterImpl],
  [ExchangeID.BITMAX, BitmaxExchangeAPIAdapterImpl],
  [ExchangeID.BITTREX, BittrexExchangeAPIAdapterImpl],
  [ExchangeID.BITZ, other.BitzExchangeAPIAdapterImpl],
  [ExchangeID.COINBASEPRO, plain.CoinbaseProExchangeAPIAdapterImpl],
  [ExchangeID.COINEX, other.CoinexExchangeAPIAdapterImpl],
  [ExchangeID.COINPARK, CoinParkExchangeAPIAdapterImpl],
  [ExchangeID.COINTIGER, plain.CoinTigerExchangeAPIAdapterImpl],
  [ExchangeID.CRYPTOPIA, plain.CryptopiaExchangeAPIAdapterImpl],
  [ExchangeID.FCOIN, plain.FCoinExchangeAPIAdapterImpl],
  [ExchangeID.GATE_IO, GateIOExchangeAPIAdapterImpl],
  [ExchangeID.GDAX, plain.GDAXExchangeAPIAdapterImpl],
  [ExchangeID.HADAX, HadaxExchangeAPIAdapterImpl],
  [ExchangeID.HITBTC, plain.HitBTCExchangeAPIAdapterImpl],
  [ExchangeID.HUOBI, HuobiExchangeAPIAdapterImpl],
  [ExchangeID.INDODAX, other.IndodaxExchangeAPIAdapterImpl],
  [ExchangeID.KUCOIN, plain.KucoinExchangeAPIAdapterImpl],
  [ExchangeID.LBANK, plain.LBankExchangeAPIAdapterImpl],
  [ExchangeID.LIQUID, plain.LiquidExchangeAPIAdapterImpl],
  [ExchangeID.OKEX, plain.OkexExchangeAPIAdapterImpl],
  [ExchangeID.POLONIEX, plain.PoloniexExchangeAPIAdapterImpl],
  [ExchangeID.UEX, plain.UEXExchangeAPIAdapterImpl],
  [ExchangeID.ZB, plain.ZbExchangeAPIAdapterImpl],
];

// No adapter is built here. Each call of a registered function creates a new one for the key it is
// given, so two calls never share an instance.
for (const [id, Adapter] of adapters) registerLocalAdapter(id, (apiKey) => new Adapter(apiKey));

// `CoinParkImpl` stands after the spread, so it would win over an entry of the same name. The
// spread makes a new object and leaves `ConnectorClientFactory` unchanged.
installConnectorClients({ ...ConnectorClientFactory, CoinParkImpl });
