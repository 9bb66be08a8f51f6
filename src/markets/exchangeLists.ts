import { ExchangeID } from '@kestrelvane/trade_lib';

/** The exchanges that a key can be imported for, in the order in which screens offer them. */

export const mainExchanges: readonly string[] = [ExchangeID.BINANCE, ExchangeID.QUILMOV2];

export const otherExchanges: readonly string[] = [
  ExchangeID.INDODAX,
  ExchangeID.COINBASEPRO,
  ExchangeID.HUOBI,
  ExchangeID.FTX,
  ExchangeID.KUCOIN,
  ExchangeID.OKEX,
  ExchangeID.MXC,
  ExchangeID.BITFINEX,
  ExchangeID.BITHUMB,
  ExchangeID.PROBIT,
  ExchangeID.GATE_IO,
  ExchangeID.BITTREX,
  ExchangeID.BYBIT,
  ExchangeID.POLONIEX,
  ExchangeID.BITOPRO,
  ExchangeID.BITBNS,
  ExchangeID.HBTC,
  ExchangeID.LIQUID,
  ExchangeID.BIGONE,
  ExchangeID.BITGET,
  ExchangeID.LBANK,
];

export const allExchanges: readonly string[] = [...mainExchanges, ...otherExchanges];
