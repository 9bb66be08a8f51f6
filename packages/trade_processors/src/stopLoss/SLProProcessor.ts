/*
 * Prepares limit orders that wait for a trigger price. `useUserParams` derives amount, volume,
 * balance and error state from the form's inputs on each render, and `getCreateOrderRequest` takes
 * that result, throws the message of the first failed check or returns the request. The current
 * price is passed only to the second step, because the direction of the trigger depends on it at
 * the time of sending.
 */
import {
  ExchangeOrderSide,
  type ExchangeOrderType,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
  type STProParams,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { GridTradingUtils } from '../grids/GridTradingUtils';
import { emptyFields } from '../shared/emptyFields';
import type { InvestState } from '../shared/InvestState';
import { checkLeverageQuota, type LeverageCoinInfo } from '../shared/leverageQuota';
import { orderState } from '../shared/orderState';
import { SimpleTrading } from '../spot/SimpleTrading';

const { formatterDecimalToStr } = NumberCommonUtils;

export interface SLProUserParams {
  orderType: ExchangeOrderType;
  side: ExchangeOrderSide;
  price: string;
  trigglePrice: string;
  investPercent: number | undefined;
  /** The amount of the order, in base coins. */
  amount: string;
  /** The available quote coins for a purchase, or base coins for a sale. */
  balance: string;
  balanceUnit: string;
  symbol: ExchangeSymbol;
  /**
   * Whether the amount is too small or too large. The bounds `min` and `max` contain the name of
   * the coin: "0.01(BTC)".
   */
  investState: InvestState;
  /**
   * The smallest amount in base coins at the entered limit price, without the coin's name.
   */
  minInvest: string;
  /**
   * Price times amount, in quote coins.
   */
  volume: string;
  /**
   * The names of the fields that are still empty; a single one blocks the request.
   */
  emptyErrors: string[];
  /**
   * Base coins that the user holds already. They count towards the leverage quota of the pair.
   */
  baseTotalBalance: number;
  leverageCoinInfo: LeverageCoinInfo | undefined;
}

function useUserParams(
  side: ExchangeOrderSide,
  trigglePrice: string,
  price: string,
  amountText: string,
  slider: number,
  baseAvailable: number,
  quoteAvailable: number,
  symbol: ExchangeSymbol,
  orderType: ExchangeOrderType,
  baseTotalBalance: number,
  leverageCoinInfo?: LeverageCoinInfo,
): SLProUserParams {
  const isBuy = side === ExchangeOrderSide.buy;
  // A purchase is paid in quote coins and a sale in base coins, so the decimals differ as well.
  const balance = isBuy
    ? formatterDecimalToStr(quoteAvailable, symbol.precision)
    : formatterDecimalToStr(baseAvailable, symbol.amount);
  const balanceUnit = isBuy ? symbol.quote : symbol.baseDisplay;
  const minInvest = formatterDecimalToStr(SimpleTrading.getMinAmount(symbol, price), symbol.amount);
  // Text and slider determine each other, so the amount used from here on is the synced one, not
  // `amountText`.
  const [amount, investPercent] = SimpleTrading.useInvestAndInvestPercent(
    price,
    amountText,
    slider,
    side,
    balance,
    symbol,
  );
  // Also decides whether the amount is judged: while the volume is 0, the state below stays
  // 'normal' and an unfinished form shows no error of size. Otherwise a purchase compares this
  // volume with the balance, and a sale its amount. For 0.05001 coins at 20000 that is 1000.2, too
  // much for a balance of 1000.
  const volume = formatterDecimalToStr(new SafeDecimal(price).mul(amount), symbol.precision);

  return {
    orderType,
    side,
    price,
    trigglePrice,
    investPercent,
    amount,
    balance,
    balanceUnit,
    symbol,
    investState: {
      state: isNonZeroNumber(volume)
        ? orderState(amount, minInvest, isBuy ? volume : amount, balance)
        : 'normal',
      min: `${minInvest}(${symbol.baseDisplay})`,
      max: `${balance}(${balanceUnit})`,
    },
    minInvest,
    volume,
    emptyErrors: emptyFields({
      order_trigger_price: trigglePrice,
      [isBuy ? 'trade_buy_price' : 'trade_sell_price']: price,
      [isBuy ? 'trade_buy_amount' : 'trade_sell_amount']: amount,
    }),
    baseTotalBalance,
    leverageCoinInfo,
  };
}

function getCreateOrderRequest(
  params: SLProUserParams,
  currentPrice: string | undefined,
  str: Str,
): STProParams {
  const { symbol, side, price, amount, trigglePrice, minInvest, investState } = params;
  // Has to come first, since an incomplete form has the state 'normal' and would pass the two
  // checks of size.
  if (params.emptyErrors.length > 0) throw str('trade_params_not_fill_enough');
  if (investState.state === 'small') {
    throw str('trade_error_low_amount', { amount: `${minInvest} ${symbol.baseDisplay}` });
  }
  if (investState.state === 'large') throw str('trade_error_balance_not_enough');
  // Without a current price, it can't be told from which side the trigger will be reached.
  if (!currentPrice) throw str('trade_query_ticker_error');
  // Only a purchase adds to the holding. It is valued at the limit price, not at the current one.
  if (side === ExchangeOrderSide.buy) {
    checkLeverageQuota(params, new SafeDecimal(price).mul(amount), price, str);
  }
  // Called for its exceptions only. It adds what `investState` doesn't cover, such as the pair's
  // largest amount.
  SimpleTrading.parseAmountSupportTrading(amount, symbol, price, str);

  // The direction is '1' for a trigger at or above the current price and '-1' below it: with a
  // price of 21000, a trigger of 20999.99 gives '-1'.
  return {
    type: 'stop_limit_pro',
    base: symbol.base,
    quote: symbol.quote,
    side,
    condition: trigglePrice,
    condition_direction: GridTradingUtils.getConditionDirection(trigglePrice, currentPrice) ?? '1',
    conditionType: 'limit',
    price,
    amount,
    quantity: null,
  };
}

/** Limit orders that the service places once a trigger price is reached. */
export const SLProProcessor = { useUserParams, getCreateOrderRequest } as const;
