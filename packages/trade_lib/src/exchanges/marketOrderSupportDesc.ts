import { ExchangeOrderType } from '../enums/tradeEnums';
import { ExchangeID } from './ExchangeID';

/** What an exchange supports, and how the app connects to it. */
export interface MarketOrderSupportDesc {
  webSocket: {
    /** Whether tickers come over the exchange's own websocket, not by REST. */
    supportTicker: boolean;
    /**
     * Whether the order book comes over the exchange's own websocket, merged with one REST
     * snapshot.
     */
    supportDepth: boolean;
    supportOrder: boolean;
    supportTrades: boolean;
    /**
     * Whether the order book comes from the operator's market stream. Checked before
     * `supportDepth`.
     */
    supportOrderBook: boolean;
  };
  /**
   * `autoCalc`: whether a bot's fees are known. If not, the user enters the fee rate with which
   * profits are calculated.
   */
  feeRate: { autoCalc: boolean };
  /**
   * Import of accounts into the portfolio: whether it is offered, whether it uses the operator's
   * key vault, and the exchange's weight in the sorted list.
   */
  portfolio: { support: boolean; useCloud: boolean; displayWeight: number };
  /**
   * Whether orders go through the operator's V2 API instead of the signed trade calls. New exchanges
   * use it, except those with both spot and futures bots: its list of pairs contains only one of the
   * two. For grid bots they use `gridV3`: `grid` opens the oldest form and card.
   */
  isV2?: boolean;
  /**
   * Whether the operator's servers can send requests to the exchange, with the key in their vault.
   */
  useCloud: boolean;
  aiShocks?: boolean;
  /** Whether a key that the vault can't use may trade directly with the exchange. */
  localLogic: boolean;
  /**
   * The ending of the base or quote of perpetual swaps; absent or empty for exchanges without
   * swaps.
   */
  futureTag?: string;
  /** Whether the old grid form offers a stop-loss price. */
  supportStopLoss: boolean;
  /** False when the import of a key must not check by a test order whether the key may trade. */
  importCheckTradePermission?: boolean;
  /**
   * The supported types of orders and bots; empty for exchanges where the app can't trade. With
   * orders by hand alone, `isBotTradeSupported` is false: the app then hides the exchange's keys, and
   * importing one ends with "Network error".
   */
  support: ExchangeOrderType[];
}

type Stream = 'Ticker' | 'Depth' | 'Order' | 'Trades';

function streams(...offered: Stream[]): MarketOrderSupportDesc['webSocket'] {
  return {
    supportTicker: offered.includes('Ticker'),
    supportDepth: offered.includes('Depth'),
    supportOrder: offered.includes('Order'),
    supportTrades: offered.includes('Trades'),
    supportOrderBook: true,
  };
}

function importable(by: 'vault' | 'client', displayWeight = 0) {
  return { support: true, useCloud: by === 'vault', displayWeight };
}

const {
  limit,
  market,
  grid,
  gridFuture,
  stopLimit,
  trailingStop,
  gridPro,
  gridV3,
  gridShort,
  gridLeverage,
  gridLoan,
  ig,
  twap,
  aip,
  gridLeverageShort,
  fsa,
  SR,
  smartTrade,
  trailingSell,
  trailingBuy,
} = ExchangeOrderType;

/** What most exchanges have in common. */
const usual = {
  feeRate: { autoCalc: false },
  useCloud: true,
  aiShocks: false,
  localLogic: false,
  supportStopLoss: false,
} satisfies Partial<MarketOrderSupportDesc>;

const initialRows: Record<string, MarketOrderSupportDesc> = {
  [ExchangeID.BINANCE]: {
    ...usual,
    webSocket: streams('Ticker', 'Depth', 'Trades'),
    portfolio: importable('client', 90),
    isV2: false,
    aiShocks: true,
    futureTag: '.SWAP',
    supportStopLoss: true,
    support: [limit, market, grid, gridFuture, stopLimit, trailingStop],
  },
  [ExchangeID.BITBNS]: {
    ...usual,
    webSocket: streams('Ticker', 'Trades'),
    portfolio: importable('vault', 40),
    importCheckTradePermission: false,
    support: [limit, grid],
  },
  [ExchangeID.BITFINEX]: {
    ...usual,
    webSocket: streams('Ticker', 'Trades'),
    portfolio: importable('vault', 85),
    isV2: true,
    importCheckTradePermission: false,
    support: [limit, market, gridPro],
  },
  [ExchangeID.BITGET]: {
    ...usual,
    webSocket: streams('Ticker', 'Depth', 'Trades'),
    portfolio: { support: false, useCloud: true, displayWeight: 0 },
    isV2: true,
    importCheckTradePermission: false,
    support: [gridFuture],
  },
  [ExchangeID.BIGONE]: {
    ...usual,
    webSocket: streams('Ticker', 'Trades'),
    portfolio: importable('vault', 20),
    importCheckTradePermission: false,
    support: [limit, market, grid],
  },
  [ExchangeID.BITHUMB]: {
    ...usual,
    webSocket: streams('Ticker', 'Trades'),
    portfolio: importable('vault'),
    supportStopLoss: true,
    importCheckTradePermission: false,
    support: [limit, grid],
  },
  [ExchangeID.BITOPRO]: {
    ...usual,
    webSocket: streams('Trades'),
    portfolio: importable('vault'),
    supportStopLoss: true,
    importCheckTradePermission: false,
    support: [limit, market, grid],
  },
  [ExchangeID.BITTREX]: {
    ...usual,
    webSocket: streams('Trades'),
    portfolio: importable('client'),
    supportStopLoss: true,
    importCheckTradePermission: false,
    support: [limit, stopLimit, grid],
  },
  [ExchangeID.BYBIT]: {
    ...usual,
    webSocket: streams('Trades'),
    portfolio: importable('vault', 80),
    futureTag: '.SWAP',
    importCheckTradePermission: false,
    support: [gridFuture],
  },
  [ExchangeID.FTX]: {
    ...usual,
    webSocket: streams('Ticker', 'Depth', 'Trades'),
    portfolio: importable('vault'),
    futureTag: '.SWAP',
    importCheckTradePermission: false,
    support: [limit, grid, gridFuture],
  },
  [ExchangeID.GATE_IO]: {
    ...usual,
    webSocket: streams('Ticker', 'Depth'),
    portfolio: importable('vault'),
    support: [limit, grid],
  },
  [ExchangeID.HBTC]: {
    ...usual,
    webSocket: streams('Ticker', 'Depth', 'Order'),
    portfolio: importable('vault', 70),
    supportStopLoss: true,
    importCheckTradePermission: false,
    support: [limit, market, grid],
  },
  [ExchangeID.HUOBI]: {
    ...usual,
    webSocket: streams('Ticker', 'Depth', 'Trades'),
    portfolio: importable('client'),
    aiShocks: true,
    supportStopLoss: true,
    support: [limit, market, stopLimit, grid, trailingStop],
  },
  [ExchangeID.LBANK]: {
    ...usual,
    webSocket: streams('Trades'),
    portfolio: importable('vault'),
    importCheckTradePermission: false,
    support: [limit, grid],
  },
  [ExchangeID.LIQUID]: {
    ...usual,
    webSocket: streams('Trades'),
    portfolio: importable('vault'),
    supportStopLoss: true,
    importCheckTradePermission: false,
    support: [limit, grid],
  },
  [ExchangeID.MXC]: {
    ...usual,
    webSocket: streams('Trades'),
    portfolio: importable('vault', 50),
    futureTag: '.SWAP',
    importCheckTradePermission: false,
    support: [limit, grid],
  },
  [ExchangeID.INDODAX]: {
    ...usual,
    webSocket: streams('Trades'),
    portfolio: importable('vault'),
    isV2: true,
    importCheckTradePermission: false,
    support: [limit, gridV3],
  },
  [ExchangeID.KUCOIN]: {
    ...usual,
    webSocket: streams('Trades'),
    portfolio: importable('client'),
    isV2: true,
    aiShocks: true,
    supportStopLoss: true,
    support: [limit, market, gridV3],
  },
  [ExchangeID.OKEX]: {
    ...usual,
    webSocket: streams('Ticker', 'Depth', 'Trades'),
    portfolio: importable('vault'),
    isV2: true,
    aiShocks: true,
    supportStopLoss: true,
    importCheckTradePermission: false,
    support: [limit, market, gridV3],
  },
  [ExchangeID.COINBASEPRO]: {
    ...usual,
    webSocket: streams('Ticker', 'Depth', 'Trades'),
    portfolio: importable('vault'),
    isV2: true,
    aiShocks: true,
    importCheckTradePermission: false,
    support: [limit, market, gridV3],
  },
  [ExchangeID.QUILMOV2]: {
    ...usual,
    webSocket: streams('Trades'),
    feeRate: { autoCalc: true },
    portfolio: importable('vault', 100),
    isV2: true,
    supportStopLoss: true,
    importCheckTradePermission: false,
    support: [
      limit,
      market,
      gridV3,
      gridPro,
      gridShort,
      gridLeverage,
      gridLoan,
      ig,
      twap,
      aip,
      gridLeverageShort,
      fsa,
      SR,
      smartTrade,
      trailingSell,
      trailingBuy,
    ],
  },
  [ExchangeID.QUILMO_SWAP]: {
    ...usual,
    webSocket: streams('Trades'),
    feeRate: { autoCalc: true },
    portfolio: importable('vault', 100),
    isV2: true,
    supportStopLoss: true,
    importCheckTradePermission: false,
    support: [limit, market],
  },
  [ExchangeID.POLONIEX]: {
    ...usual,
    webSocket: streams('Ticker', 'Trades'),
    portfolio: importable('client'),
    supportStopLoss: true,
    support: [limit, market, grid],
  },
  [ExchangeID.PROBIT]: {
    ...usual,
    webSocket: streams('Ticker', 'Trades'),
    portfolio: importable('vault'),
    supportStopLoss: true,
    importCheckTradePermission: false,
    support: [limit, market, grid],
  },
};

/**
 * The exchanges where the app can trade, by id, in the order in which lists show them. Server
 * configuration may change the table while the app runs. The record has no prototype, so that an
 * unknown id like "constructor" finds nothing.
 */
export const MARKET_ORDER_SUPPORT_DESC: Record<string, MarketOrderSupportDesc> = Object.assign(
  Object.create(null),
  initialRows,
);
