/*
 * Turns a futures order from the server into the app's order, with the trading figures in a nested
 * `futureCustomOrder`. The type is checked first, and an unknown one ends the conversion before
 * any figure is read.
 */
import { FutureOrderType } from '../../enums/futureEnums';
import { SafeDecimal } from '../../numbers/SafeDecimal';
import { TransferToSymbol } from '../../pairs/display';
import { toSymbol } from '../../pairs/exchangeSymbols';
import type { FutureExchangeOrder } from '../ExchangeOrder';
import { handleFutureState } from '../orderState';
import type { FutureCustomOrder } from '../records/customOrders';
import type { FutureOrderRecord } from '../wire/futureOrderRecord';

const futureOrderTypes: ReadonlySet<string> = new Set(Object.values(FutureOrderType));

function isFutureOrderType(type: string | undefined): type is FutureOrderType {
  return type !== undefined && futureOrderTypes.has(type);
}

/**
 * Expects a record whose type has been accepted. Without a fee its three fields stay `undefined`
 * instead of 0, while `triggerPrice` is NaN if no stop price was sent.
 */
function convertFutureCustomOrder(record: FutureOrderRecord): FutureCustomOrder {
  const { fee, info } = record;
  const filledAmount = Number(record.filled);
  const average = Number(record.average);
  return {
    side: record.side,
    type: record.type,
    price: Number(record.price),
    amount: Number(record.amount),
    filled_amount: filledAmount,
    filled_value: SafeDecimal.mul(filledAmount, average).toNumber(),
    fee: fee ? Number(fee.cost) : undefined,
    feeCoin: fee?.currency,
    feeRate: fee?.rate,
    avgDealPrice: average,
    realizedPnl: Number(record.realized_pnl),
    triggerPrice: Number(info?.stop_price),
    workingType: info?.working_type,
    liquidated: record.client_order_id?.startsWith('autoclose') ?? false,
  };
}

/**
 * Converts an order of the futures account. `displayOf` gives the name under which the swap market
 * shows a coin. Gives `undefined` for an order type that the app doesn't know.
 */
export function convertFutureOrder(
  record: FutureOrderRecord | null | undefined,
  displayOf: (base: string) => string,
): FutureExchangeOrder | undefined {
  // Once a stop order is triggered, `type` may say "market" while `orig_type` still says
  // "STOP_MARKET". The original decides, in lower case to match the enum's values.
  const orderType = record?.info?.orig_type?.toLowerCase();
  if (!record || !isFutureOrderType(orderType)) return undefined;
  const { base, quote } = TransferToSymbol(record.symbol);
  // `base` keeps the market's own name, such as "BTC.SWAP", and just `baseDisplay` is shortened.
  // The state is the server's status, unchanged.
  return {
    id: record.id,
    orderType,
    triggeredOrderType: record.type,
    base,
    quote,
    baseDisplay: displayOf(base),
    symbol: toSymbol(base, quote),
    timestamp: record.timestamp,
    lastTradeTime: record.last_trade_timestamp || undefined,
    state: record.status,
    isRunning: handleFutureState(record.status),
    futureCustomOrder: convertFutureCustomOrder(record),
  };
}
