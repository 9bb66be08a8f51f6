/*
 * Converts an exchange order that a bot has placed from the service's record to the
 * `ExchangeOrder` that the library uses. The caller looks up the pair's display name once with
 * `displayOf` and hands it in with the state, so the conversion itself needs no adapter. The
 * untouched record stays available as `originOrderData`.
 */
import { numberOrZero, type WireNumber } from '../checks/wireValues';
import type { AdapterState } from '../context/AdapterContext';
import type {
  ExchangeOrderSide,
  ExchangeOrderStatus,
  ExchangeOrderType,
} from '../enums/tradeEnums';
import { SafeDecimal } from '../numbers/SafeDecimal';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { Pair } from '../pairs/exchangeSymbols';

export interface BotExchangeOrderRecord {
  exchange_order_id: string;
  exchange?: string;
  type: ExchangeOrderType;
  base: string;
  quote: string;
  symbol: string;
  timestamp: number;
  lastTradeTimestamp?: number | null;
  tag?: string | null;
  side: ExchangeOrderSide;
  price: WireNumber;
  amount: WireNumber;
  filled?: WireNumber;
  /** The value of the filled part of the order, in the quote coin. */
  cost?: WireNumber;
  average?: WireNumber;
  fee?: WireNumber;
  fee_coin?: string | null;
  fee_in_quote?: WireNumber;
  fee_refund_in_quote?: WireNumber;
  /**
   * Becomes `feeRefund` in the converted order, with `fee_income_coin` as its coin;
   * `fee_refund_in_quote` isn't used for that.
   */
  fee_income_cost?: WireNumber;
  fee_income_coin?: string | null;
  /**
   * The conversion takes the state from its caller, not from here.
   */
  status: ExchangeOrderStatus;
}

type BaseDisplay = Pick<ExchangeOrder, 'baseDisplay' | 'isLeverage'>;

/**
 * A pair that isn't in the symbol map is shown under its plain base coin and counts as not
 * leveraged.
 */
export function displayOf({ symbolMap }: AdapterState, { base, quote }: Pair): BaseDisplay {
  const { baseDisplay = base, isLeverage = false } = symbolMap.get(`${base}_${quote}`) ?? {};
  return { baseDisplay, isLeverage };
}

/**
 * Derives the price from the filled part: a cost of 300 for 0.15 coins gives 2000. An order
 * without fills gives 0, which also avoids a division by zero. The record's own `average` isn't
 * read.
 */
function averagePrice({ cost, filled }: BotExchangeOrderRecord): number {
  const amount = new SafeDecimal(filled);
  return amount.isZero() ? 0 : SafeDecimal.div(cost, amount).toNumber();
}

export function convertBotExchangeOrder(
  record: BotExchangeOrderRecord,
  display: BaseDisplay,
  state: ExchangeOrderStatus,
): ExchangeOrder {
  // `isRunning` is false whatever the state, even for an order that is still open: the order
  // belongs to a bot and isn't a running bot itself.
  return {
    id: record.exchange_order_id,
    orderType: record.type,
    base: record.base,
    quote: record.quote,
    symbol: record.symbol,
    timestamp: record.timestamp,
    lastTradeTime: record.lastTradeTimestamp ?? undefined,
    tag: record.tag ?? undefined,
    ...display,
    state,
    isRunning: false,
    originOrderData: record,
    exchangeCustomOrder: {
      side: record.side,
      type: record.type,
      price: numberOrZero(record.price),
      amount: numberOrZero(record.amount),
      filled_amount: numberOrZero(record.filled),
      filled_value: numberOrZero(record.cost),
      avgDealPrice: averagePrice(record),
      fee: numberOrZero(record.fee),
      feeCoin: record.fee_coin?.toUpperCase() ?? '',
      feeInQuote: numberOrZero(record.fee_in_quote),
      feeRefund: numberOrZero(record.fee_income_cost),
      feeRefundCoin: record.fee_income_coin?.toUpperCase() ?? '',
      source: '',
    },
  };
}
