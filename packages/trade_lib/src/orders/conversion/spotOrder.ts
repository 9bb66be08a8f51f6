/*
 * Converts a manual spot order into the common order form. The record may lack its cost, average
 * price or fee, so each is taken from the record if present and otherwise derived or given a
 * default. The filled amount matters most: it decides the average price and whether a cancelled
 * order counts as filled.
 */
import { numberOrAbsent, numberOrZero } from '../../checks/wireValues';
import { ExchangeID } from '../../exchanges/ExchangeID';
import { loadTradeExchangeInfo } from '../../exchanges/tradeExchangeInfo';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import { parseDisplay, TransferToSymbol } from '../../pairs/display';
import type { ExchangeSymbol } from '../../pairs/exchangeSymbols';
import type { ExchangeOrder } from '../ExchangeOrder';
import { convertState, handleState } from '../orderState';
import type { SpotOrderRecord } from '../wire/spotOrderRecord';

/** The fee of an order; 0 unless both its amount and its coin are known. */
function readFee({ fee }: SpotOrderRecord, quote: string) {
  // The quote coin is the default, so that the caller can put the coin's name in capitals without
  // checking for a missing one.
  return fee?.cost && fee.currency
    ? { cost: Number(fee.cost), currency: fee.currency }
    : { cost: 0, currency: quote };
}

/** The filled amount, at most the ordered amount: the server may report a little more. */
function readFilled(record: SpotOrderRecord): number {
  const amount = numberOrZero(record.amount);
  const filled = numberOrZero(record.filled);
  // An amount of 0 is no usable limit: `Math.min` would then turn 2 filled coins into 0.
  return amount === 0 ? filled : Math.min(amount, filled);
}

export function convertSpotOrder(
  record: SpotOrderRecord,
  symbolInfo?: Pick<ExchangeSymbol, 'baseDisplay' | 'isLeverage'> | null,
): ExchangeOrder {
  const { base, quote } = TransferToSymbol(record.symbol);
  const exchange = ExchangeID.QUILMOV2;
  // The exchange info is loaded and the name parsed only if the caller gave no symbol info; null
  // counts as none.
  const display =
    symbolInfo ?? parseDisplay(base, quote, exchange, loadTradeExchangeInfo(exchange).futureTag);
  const fee = readFee(record, quote);
  const price = numberOrZero(record.price);
  const filled = numberOrZero(record.filled);
  const isFilled = filled > 0;
  const filledAmount = readFilled(record);
  // A cost of 0 in the record is kept, since `??` falls back only on a missing value. Otherwise 3
  // filled at a price of 100.1 count as 300.3.
  const filledValue = numberOrAbsent(record.cost) ?? SafeDecimal.mul(filled, price).toNumber();
  // A function, so that the division runs only for an order with a filled amount. With nothing
  // filled, the divisor would be 0.
  const averagePrice = () =>
    numberOrAbsent(record.average) ?? SafeDecimal.div(filledValue, filledAmount).toNumber();
  // A cancelled order with 0.5 filled becomes `filled`; with 0 filled it stays `canceled`.
  // `isRunning` below follows from this state, not from the raw status.
  const state = convertState(record.status, isFilled);
  // The time of the last trade can come under either of two spellings; 0 counts as missing, like
  // null.
  return {
    id: record.id,
    orderType: record.type,
    base,
    quote,
    symbol: record.symbol,
    baseDisplay: display.baseDisplay,
    isLeverage: display.isLeverage,
    timestamp: record.timestamp,
    lastTradeTime: record.lastTradeTimestamp || record.last_trade_timestamp || undefined,
    state,
    isRunning: handleState(state),
    originOrderData: record,
    exchangeCustomOrder: {
      side: record.side,
      type: record.type,
      price,
      amount: numberOrZero(record.amount),
      avgDealPrice: isFilled ? averagePrice() : 0,
      filled_amount: filledAmount,
      filled_value: filledValue,
      fee: fee.cost,
      feeCoin: fee.currency.toUpperCase(),
      source: '',
    },
  };
}
