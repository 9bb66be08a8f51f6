/*
 * Turns the texts of a stop-limit form into an order request, or throws a message that the form
 * can show. The checks run from the stop price through the limit price, quantity and minimum
 * amount to the balance, so the user sees the first problem in that order. Later steps rely on
 * earlier ones: the minimum amount and the cost are both computed from a limit price that has
 * already been checked.
 */
import {
  type CreateOrderRequest,
  decimalText,
  ExchangeOrderSide,
  ExchangeOrderType,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { SimpleTrading, TradeErrorConstants } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import type { TradeAvailableBalance } from '../../bots/create/BaseTradingProps';

/** Builds the request of a stop-limit order. Throws the message of the first check that fails. */
export function parseStopLimitRequest(
  limit: string,
  quantity: string,
  stop: string,
  side: ExchangeOrderSide,
  symbol: ExchangeSymbol,
  balance: Pick<TradeAvailableBalance, 'baseAvailable' | 'quoteAvailable'>,
  ticker: Pick<Ticker, 'latest'>,
  $st: Str,
): CreateOrderRequest {
  if (!isNonZeroNumber(stop)) throw TradeErrorConstants.inputTriggerPrice($st);
  if (!isNonZeroNumber(limit)) throw TradeErrorConstants.inputPrice($st);
  // Removes extra decimals: the exchange would reject them, but only when the order is triggered.
  const amount = NumberCommonUtils.formatterDecimal(quantity, symbol.amount);
  // Checked after the cut to the symbol's decimals, because a tiny quantity can become zero there.
  // With three decimals, 0.0004 ends up as an empty order.
  if (!isNonZeroNumber(amount)) throw TradeErrorConstants.inputQuantity($st);
  const minAmount = SimpleTrading.getMinAmount(symbol, limit);
  // A symbol without a minimum skips this check. An amount equal to the minimum passes.
  if (isNonZeroNumber(minAmount) && amount.lessThan(minAmount)) {
    throw TradeErrorConstants.lowAmount(decimalText(minAmount), $st);
  }
  const isBuy = side === ExchangeOrderSide.buy;
  // A purchase is paid in the quote coin at the limit price, not at the stop or latest price: 2
  // coins with a limit of 30 need 60. A sale spends the coins themselves.
  const spent = isBuy
    ? NumberCommonUtils.formatterDecimal(amount.mul(limit), symbol.precision)
    : amount;
  // Spending exactly the whole balance is allowed.
  if (spent.greaterThan(isBuy ? balance.quoteAvailable : balance.baseAvailable)) {
    throw TradeErrorConstants.balanceNotEnough($st);
  }
  const { base, quote } = symbol;
  // The stop and limit prices are passed on as the texts that were entered, while the amount is
  // the cut number that passed the checks above.
  return {
    stopLimitParam: {
      stop,
      limit,
      customParam: {
        base,
        quote,
        side,
        type: ExchangeOrderType.stopLimit,
        price: ticker.latest,
        amount: amount.toNumber(),
      },
    },
  };
}
