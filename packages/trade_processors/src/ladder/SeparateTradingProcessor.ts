/*
 * Splits one purchase or sale into limit orders of equal amount at prices spread over a range.
 * `useUserParams` runs on each render and derives the ladder, the value and the state of the
 * amount from the form, without throwing for an invalid range or count. `getCreateOrderRequest`
 * takes that result, throws a translated text for the first rule that is broken, and otherwise
 * returns the requests. It relies on the derived state, so it needs the parameters of the current
 * form.
 */
import {
  type CustomParam,
  ExchangeOrderSide,
  type ExchangeOrderType,
  type ExchangeSymbol,
  type GRID_TYPE,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { createPriceLadder } from '../grids/priceLadder';
import { emptyFields } from '../shared/emptyFields';
import type { EditSource, InvestState } from '../shared/InvestState';
import { checkLeverageQuota, type LeverageCoinInfo } from '../shared/leverageQuota';
import { orderState } from '../shared/orderState';
import { toOrderPrice } from '../shared/toOrderPrice';
import { SimpleTrading } from '../spot/SimpleTrading';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * Both bounds are allowed. They are compared with the number of prices in the ladder, not with the
 * text of the count.
 */
const [MIN_ORDERS, MAX_ORDERS] = [2, 10];

export interface SeparateUserParams {
  orderType: ExchangeOrderType;
  side: ExchangeOrderSide;
  top: string;
  bottom: string;
  count: string;
  gridType: GRID_TYPE;
  /** The amount of each order, in base coins. */
  perAmount: string;
  investPercent: number | undefined;
  currentPrice: number | string;
  /**
   * In the coin that is spent: quote coins for a purchase, base coins for a sale.
   */
  available: string;
  symbol: ExchangeSymbol;
  /**
   * Whether the amount is too small or too large. The bounds `min` and `max` contain the name of
   * the coin: "0.01(BTC)".
   */
  investState: InvestState;
  /**
   * The smallest amount of a single order, in base coins.
   */
  minInvest: string;
  /** The value of all orders together, in quote coins. */
  volume: string;
  /** The prices of the orders, lowest first; empty while the range or the count is invalid. */
  limitPrices: string[];
  emptyErrors: string[];
  baseTotalBalance: number;
  leverageCoinInfo: LeverageCoinInfo | undefined;
}

function useUserParams(
  top: string,
  bottom: string,
  count: string,
  amountText: string,
  slider: number,
  source: EditSource,
  gridType: GRID_TYPE,
  side: ExchangeOrderSide,
  baseAvailable: number,
  quoteAvailable: number,
  symbol: ExchangeSymbol,
  orderType: ExchangeOrderType,
  baseTotalBalance: number,
  currentPrice: number | string,
  leverageCoinInfo?: LeverageCoinInfo,
): SeparateUserParams {
  const isBuy = side === ExchangeOrderSide.buy;
  const available = isBuy
    ? formatterDecimalToStr(quoteAvailable, symbol.precision)
    : formatterDecimalToStr(baseAvailable, symbol.amount);
  // Uses the lowest price, where a minimum cost takes the most coins: 5 USDT are 0.05 BTC at 100,
  // but only 0.025 at 200. An amount that is enough there is enough for the higher orders, too.
  const minInvest = formatterDecimalToStr(
    SimpleTrading.getMinAmount(symbol, bottom),
    symbol.amount,
  );

  // An invalid range or count gives an empty ladder instead of an error, so the form can be
  // rendered while it is being filled in.
  const ladder = useMemo(
    () => createPriceLadder(top, bottom, count, gridType)?.all() ?? [],
    [top, bottom, count, gridType],
  );
  const priceSum = ladder.length > 0 ? SafeDecimal.sum(0, ...ladder).toFixed() : '';
  const [perAmount, investPercent, volume] = TextAndSliderSyncTool.useSeparateTradingSync(
    source,
    amountText,
    slider,
    side,
    count,
    priceSum,
    available,
    symbol,
  );

  // Must be in the same coin as `available`, as the two are compared: four sales of 0.5 spend 2
  // base coins, whatever their prices.
  const spent = isBuy
    ? volume
    : formatterDecimalToStr(new SafeDecimal(perAmount).mul(count), symbol.amount);

  // The limit prices are fitted to the symbol only here, after the value was computed, so the two
  // can differ slightly. The state stays `normal` while the amount or the value is empty.
  return {
    orderType,
    side,
    top,
    bottom,
    count,
    gridType,
    perAmount,
    investPercent,
    currentPrice,
    available,
    symbol,
    investState: {
      state: perAmount && volume ? orderState(perAmount, minInvest, spent, available) : 'normal',
      min: `${minInvest}(${symbol.baseDisplay})`,
      max: `${available}(${isBuy ? symbol.quote : symbol.baseDisplay})`,
    },
    minInvest,
    volume,
    limitPrices: ladder.map((price) => toOrderPrice(price, symbol)),
    emptyErrors: emptyFields({
      grid_order_low: bottom,
      grid_order_high: top,
      gird_row_count: count,
      trade_grid_per_volume: perAmount,
    }),
    baseTotalBalance,
    leverageCoinInfo,
  };
}

/** Builds a request for each order, lowest price first. */
function getCreateOrderRequest(params: SeparateUserParams, str: Str): CustomParam[] {
  const { symbol, side, orderType, limitPrices, perAmount, minInvest, investState } = params;
  if (params.emptyErrors.length > 0) throw str('trade_params_not_fill_enough');
  // Comes before the count check, because a reversed range has an empty ladder and would be
  // reported as a wrong count. Equal prices are refused, too.
  if (new SafeDecimal(params.bottom).greaterThanOrEqualTo(params.top)) {
    throw str('trade_bottom_need_lower_than_high');
  }
  // Also catches a count so high that no ladder was made, since its length is then 0.
  if (limitPrices.length < MIN_ORDERS || limitPrices.length > MAX_ORDERS) {
    throw str('separate_row_wrong', { min: MIN_ORDERS, max: MAX_ORDERS });
  }
  if (investState.state === 'small') {
    throw str('trade_error_low_amount', { amount: `${minInvest} ${symbol.baseDisplay}` });
  }
  if (investState.state === 'large') throw str('trade_error_balance_not_enough');

  const orders = limitPrices.map((limitPrice) => {
    // The price is parsed first because parsing the amount needs it.
    const price = SimpleTrading.parsePriceSupportTrading(limitPrice, symbol, str);
    const amount = SimpleTrading.parseAmountSupportTrading(perAmount, symbol, price, str);
    return {
      base: symbol.base,
      quote: symbol.quote,
      side,
      type: orderType,
      price: price.toFixed(),
      amount: amount.toFixed(),
    };
  });
  // Only purchases count towards the quota. Their cost is added up from the final prices and
  // amounts of the requests rather than taken from `volume`; a quota of 74 stops a ladder that
  // costs 75.
  if (side === ExchangeOrderSide.buy) {
    const costs = orders.map(({ price, amount }) => SafeDecimal.mul(price, amount));
    checkLeverageQuota(params, SafeDecimal.sum(0, ...costs), params.currentPrice, str);
  }
  return orders;
}

/** One purchase or sale as a ladder of limit orders, each for the same amount. */
export const SeparateTradingProcessor = { useUserParams, getCreateOrderRequest } as const;
