import {
  ExchangeOrderSide,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { type MarketTradingUserParams, marketTradingParams } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import type { TradeAvailableBalance } from '../../bots/create/BaseTradingProps';

/** Every swap buys or sells a coin for USDT. */
export const swapQuote = 'USDT';

/** The smallest and largest sum that one swap can spend, in USDT. */
export interface SwapUSDTConfigType {
  minQuantity: number;
  maxQuantity: number;
}

/** A coin that can be swapped, with the smallest and largest amount that one swap can sell. */
export interface SwapCoinItem {
  base: string;
  minOrderNum: number;
  maxOrderNum: number;
}

export interface swapConfigType {
  swapUSDTConfig: SwapUSDTConfigType;
  swapCoinList: readonly SwapCoinItem[];
}

export interface SwapInputs {
  coin: string;
  usdt: string;
  /** Whether the swap spends USDT on the coin; otherwise it sells the coin for USDT. */
  isToCoin: boolean;
}

export interface SwapMarket {
  market: string;
  swapSymbol: ExchangeSymbol | undefined;
  swapTicker: Ticker | undefined;
  swapCoin: SwapCoinItem | undefined;
  swapBalance: TradeAvailableBalance | undefined;
}

interface SwapFigures {
  coinValue: string;
  usdtValue: string;
  coinDecimals: number;
  usdtDecimals: number;
  /** The available balance of the coin that the swap spends. Empty until the balance is known. */
  available: string;
  /**
   * The parameters of the market order that carries out the swap; undefined until the pair is
   * known.
   */
  params: MarketTradingUserParams | undefined;
}

const { formatterDecimalToStr } = NumberCommonUtils;
const { buy, sell } = ExchangeOrderSide;

const NO_BALANCE = { baseAvailable: 0, quoteAvailable: 0, baseTotalBalance: 0 };

/** Formats an estimated amount. Empty when the amount is zero or unknown. */
function estimate(value: SafeDecimal, decimals: number): string {
  if (!value.isFinite()) return '';
  const text = formatterDecimalToStr(value, decimals);
  return isNonZeroNumber(text) ? text : '';
}

function availableFor(
  { tradeType }: MarketTradingUserParams,
  { precision = 4, precisionCost = 4, amount = 4 }: ExchangeSymbol,
  { baseAvailable, quoteAvailable }: TradeAvailableBalance,
): string {
  if (tradeType === 'sell') return formatterDecimalToStr(baseAvailable, amount);
  return formatterDecimalToStr(quoteAvailable, tradeType === 'cost' ? precisionCost : precision);
}

/** Both amounts of a swap: the amount that the user entered, and the estimate at the last price. */
export function swapFigures(
  { coin, usdt, isToCoin }: SwapInputs,
  { market, swapSymbol, swapTicker, swapCoin, swapBalance }: SwapMarket,
): SwapFigures {
  const coinDecimals = swapSymbol?.amount ?? 4;
  const usdtDecimals = (isToCoin ? swapSymbol?.precisionCost : swapSymbol?.precision) ?? 4;
  const price =
    swapSymbol && swapTicker ? formatterDecimalToStr(swapTicker.latest, swapSymbol.precision) : '0';
  const estimated = (value: SafeDecimal, decimals: number) =>
    swapCoin ? estimate(value, decimals) : '';
  const coinValue = isToCoin ? estimated(SafeDecimal.div(usdt, price), coinDecimals) : coin;
  const usdtValue = isToCoin ? usdt : estimated(SafeDecimal.mul(coin, price), usdtDecimals);

  const params =
    swapSymbol &&
    marketTradingParams({
      market,
      symbol: swapSymbol,
      side: isToCoin ? buy : sell,
      quantity: coinValue,
      balance: swapBalance ?? NO_BALANCE,
      latestPrice: price,
    });
  return {
    coinValue,
    usdtValue,
    coinDecimals,
    usdtDecimals,
    available:
      params && swapSymbol && swapBalance ? availableFor(params, swapSymbol, swapBalance) : '',
    // The operator's own exchange takes the cost of a purchase, other exchanges the amount of
    // coins.
    params: params?.tradeType === 'cost' ? { ...params, quantity: usdtValue } : params,
  };
}

interface SwapLabel {
  text: string;
  isWarning: boolean;
}

/** The label of the amount field: the allowed range, or a warning about the amount. */
export function swapLabel(
  value: string,
  available: string,
  { min, max }: { min: number; max: number },
  str: Str,
): SwapLabel {
  const warning = (messageId: string) => ({ text: str(messageId), isWarning: true });
  const amount = new SafeDecimal(value);
  if (amount.greaterThan(available)) return warning('swap_no_enough_balance');
  if (amount.greaterThan(max)) return warning('swap_exceed_max_limit');
  const balance = new SafeDecimal(available);
  const isBalanceInRange = balance.greaterThanOrEqualTo(min) && !balance.greaterThan(max);
  return { text: `${min}-${isBalanceInRange ? available : max}`, isWarning: false };
}

/** The error message for an amount outside the allowed range, with the limit. */
export function checkSwapLimits(
  {
    coinValue,
    usdtValue,
    isToCoin,
  }: Pick<SwapFigures, 'coinValue' | 'usdtValue'> & Pick<SwapInputs, 'isToCoin'>,
  { minOrderNum, maxOrderNum }: SwapCoinItem,
  { minQuantity, maxQuantity }: SwapUSDTConfigType,
): [messageId: string, values: Record<string, number>] | undefined {
  if (isToCoin) {
    const cost = new SafeDecimal(usdtValue);
    if (cost.greaterThan(maxQuantity)) return ['trade_swap_error_high_cost', { cost: maxQuantity }];
    if (cost.lessThan(minQuantity)) return ['trade_swap_error_low_cost', { cost: minQuantity }];
    return undefined;
  }
  const amount = new SafeDecimal(coinValue);
  if (amount.lessThan(minOrderNum)) return ['trade_swap_error_low_amount', { amount: minOrderNum }];
  if (amount.greaterThan(maxOrderNum)) {
    return ['trade_swap_error_high_amount', { amount: maxOrderNum }];
  }
  return undefined;
}
