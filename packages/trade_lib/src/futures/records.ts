/*
 * Turns the futures service's records of positions, incomes, trades and auto-deleveraging ranks
 * into the objects that callers use. Each reader splits the record's `symbol` text into a pair
 * with `TransferToSymbol`; all but `readAdl` then pass the base to the caller's `nameOf` for
 * display. Incomes and trades get real numbers, while positions keep their figures as they
 * arrived. Nothing is validated: a text that isn't a number becomes NaN.
 */
import type { WireNumber } from '../checks/wireValues';
import {
  type FutureIncomeType,
  type FutureMarginType,
  FuturePositionSide,
} from '../enums/futureEnums';
import type { ExchangeOrderSide } from '../enums/tradeEnums';
import { TransferToSymbol } from '../pairs/display';
import type { Pair } from '../pairs/exchangeSymbols';

type NameOf = (coin: string) => string;

interface PositionRecord {
  init_margin: WireNumber;
  leverage: WireNumber;
  liquidate_price: WireNumber;
  margin_type: FutureMarginType;
  mark_price: WireNumber;
  open_price: WireNumber;
  position_side?: FuturePositionSide | '' | null;
  /** The size of the position; negative for a short position. */
  position: WireNumber;
  symbol: string;
  unrealized_profit: WireNumber;
}

export interface FuturePosition extends PositionRecord, Pair {
  position_side: FuturePositionSide;
  baseDisplay: string;
}

/**
 * Copies named fields, so other fields of the record are dropped. `||` rather than `??` makes an
 * empty side `both`, just like null or a missing one. Figures stay unconverted: a size of "-2"
 * remains a text, so convert it before calculating.
 */
export const readPosition = (record: PositionRecord, nameOf: NameOf): FuturePosition => {
  const pair = TransferToSymbol(record.symbol);
  return {
    init_margin: record.init_margin,
    leverage: record.leverage,
    liquidate_price: record.liquidate_price,
    margin_type: record.margin_type,
    mark_price: record.mark_price,
    open_price: record.open_price,
    position_side: record.position_side || FuturePositionSide.both,
    position: record.position,
    symbol: record.symbol,
    unrealized_profit: record.unrealized_profit,
    ...pair,
    baseDisplay: nameOf(pair.base),
  };
};

interface IncomeRecord {
  asset: string;
  income: WireNumber;
  income_type: FutureIncomeType;
  symbol: string;
  time: WireNumber;
  tran_id: string;
  trade_id: string;
}

export interface FutureIncome {
  asset: string;
  /**
   * Signed: a commission that was paid is below zero.
   */
  income: number;
  incomeType: FutureIncomeType;
  symbol: Pair;
  time: number;
  tranId: string;
  tradeId: string;
  baseDisplay: string;
}

export const readIncome = (record: IncomeRecord, nameOf: NameOf): FutureIncome => {
  const symbol = TransferToSymbol(record.symbol);
  return {
    asset: record.asset,
    income: Number(record.income),
    incomeType: record.income_type,
    symbol,
    time: Number(record.time),
    tranId: record.tran_id,
    tradeId: record.trade_id,
    baseDisplay: nameOf(symbol.base),
  };
};

interface TradeRecord {
  id: string;
  symbol: string;
  side: ExchangeOrderSide;
  price: WireNumber;
  amount: WireNumber;
  fee: { cost: WireNumber; currency: string };
  /**
   * Passed on without conversion, unlike an income's `time`, which may be a text.
   */
  timestamp: number;
  realized_pnl: WireNumber;
}

export interface FutureTrade extends Pair {
  id: string;
  baseDisplay: string;
  /**
   * The same pair whose members also stand at the top level of the trade.
   */
  symbol: Pair;
  side: ExchangeOrderSide;
  price: number;
  amount: number;
  fee: number;
  feeCoin: string;
  timestamp: number;
  orderType: 'orderTrade';
  realizedPnl: number;
}

/**
 * Flattens the fee: `{ cost: "0.08", currency: "USDT" }` becomes `fee` 0.08, and `feeCoin` is what
 * `nameOf` returns for "USDT". A record without `fee` makes this throw.
 */
export const readTrade = (record: TradeRecord, nameOf: NameOf): FutureTrade => {
  const symbol = TransferToSymbol(record.symbol);
  return {
    ...symbol,
    baseDisplay: nameOf(symbol.base),
    symbol,
    side: record.side,
    price: Number(record.price),
    amount: Number(record.amount),
    fee: Number(record.fee.cost),
    feeCoin: nameOf(record.fee.currency),
    timestamp: record.timestamp,
    id: record.id,
    orderType: 'orderTrade',
    realizedPnl: Number(record.realized_pnl),
  };
};

/** Auto-deleveraging ranks, 0 to 4: the exchange closes positions of the highest rank first. */
type Quantiles = Partial<Record<FuturePositionSide | 'hedge', number>>;

interface AdlRecord {
  symbol: string;
  adl_quantile: Quantiles;
}

export interface FutureADLInfo extends Pair {
  adlQuantile: Quantiles;
}

/**
 * Hands on the record's own `adl_quantile` object, not a copy; sides may be absent from it.
 */
export const readAdl = ({ symbol, adl_quantile }: AdlRecord): FutureADLInfo => ({
  ...TransferToSymbol(symbol),
  adlQuantile: adl_quantile,
});
