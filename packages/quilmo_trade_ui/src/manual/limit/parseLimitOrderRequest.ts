/*
 * Parses the typed texts, compares the cost with the balance and, for purchases of leveraged
 * tokens, with two quotas, and then returns the numbers as text. Callers must catch the thrown
 * message.
 */
import {
  type CustomParam,
  ExchangeOrderSide,
  ExchangeOrderType,
  type ExchangeSymbol,
  SafeDecimal,
  type Ticker,
} from '@kestrelvane/trade_lib';
import {
  type LeverageCoinInfo,
  SimpleTrading,
  TradeErrorConstants,
} from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import type { TradeAvailableBalance } from '../../bots/create/BaseTradingProps';

/** Builds the request of a limit order. Throws the message of the first check that fails. */
export function parseLimitOrderRequest(
  priceText: string,
  amountText: string,
  side: ExchangeOrderSide,
  symbol: ExchangeSymbol,
  balance: Pick<TradeAvailableBalance, 'baseAvailable' | 'quoteAvailable' | 'baseTotalBalance'>,
  str: Str,
  ticker: Pick<Ticker, 'latest'>,
  leverageCoinInfo?: LeverageCoinInfo,
): CustomParam {
  const price = SimpleTrading.parsePriceSupportTrading(priceText, symbol, str);
  // Needs the parsed price, because the limits of the cost depend on it: at 12, a minimum cost of
  // 5 means 0.417 tokens.
  const amount = SimpleTrading.parseAmountSupportTrading(amountText, symbol, price, str);

  const isBuy = side === ExchangeOrderSide.buy;
  // Counted in the currency of the balance that it is compared with. Spending exactly the whole
  // balance passes.
  const spent = isBuy ? amount.mul(price) : amount;
  if (spent.greaterThan(isBuy ? balance.quoteAvailable : balance.baseAvailable)) {
    throw TradeErrorConstants.balanceNotEnough(str);
  }
  // Rejects purchases that only just reach a quota, unlike `checkLeverageQuota` for other orders.
  if (isBuy && leverageCoinInfo) {
    const { quota, accountQuota } = leverageCoinInfo;
    if (spent.greaterThanOrEqualTo(quota)) {
      throw TradeErrorConstants.tradeCostGreaterThanLeverageAmount(str, quota);
    }
    // Tokens already held count at the last price, new ones at the price of the order: 30 × 12 +
    // 100 × 10 = 1360.
    const heldValue = SafeDecimal.mul(balance.baseTotalBalance, ticker.latest);
    if (heldValue.plus(spent).greaterThanOrEqualTo(accountQuota)) {
      throw TradeErrorConstants.tradeCostGreaterThanLeveragePairLimit(str, accountQuota);
    }
  }
  const { base, quote } = symbol;
  return {
    base,
    quote,
    side,
    type: ExchangeOrderType.limit,
    price: price.toFixed(),
    amount: amount.toFixed(),
  };
}
