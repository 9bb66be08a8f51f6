import {
  ExchangeOrderSide,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
  type Ticker,
} from '@kestrelvane/trade_lib';
import {
  MarketTradingProcessor,
  type MarketTradingUserParams,
} from '@kestrelvane/trade_processors';
import type { TradeAvailableBalance } from '../../bots/create/BaseTradingProps';

/** Every coin is swapped with this one. */
export const swapQuote = 'USDT';

/** What one swap may take, in USDT. */
export interface SwapUSDTConfigType {
  minQuantity: number;
  maxQuantity: number;
}

/** A coin on offer, and how much of it one swap may take. */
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
  /** USDT is spent; otherwise the coin is sold. */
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
  /** What the swap can take, in the coin that it takes; nothing until it is known. */
  available: string;
  /** Absent until the pair is known. */
  params: MarketTradingUserParams | undefined;
}

const { formatterDecimalToStr } = NumberCommonUtils;
const { buy, sell } = ExchangeOrderSide;

/** It is no hook, and there isn't always a pair to ask it for. */
const marketParams = MarketTradingProcessor.useUserParams;

/** A figure worked out from the other one; nothing for none. */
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

/** Both sides of a swap: the typed one, and what it comes to at the last price. */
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

  const paramsFor = (symbol: ExchangeSymbol, quantity: string) =>
    marketParams(
      market,
      symbol,
      swapBalance?.baseAvailable ?? 0,
      swapBalance?.quoteAvailable ?? 0,
      isToCoin ? buy : sell,
      quantity,
      swapBalance?.baseTotalBalance ?? 0,
      price,
    );
  const params = swapSymbol && paramsFor(swapSymbol, coinValue);
  return {
    coinValue,
    usdtValue,
    coinDecimals,
    usdtDecimals,
    available:
      params && swapSymbol && swapBalance ? availableFor(params, swapSymbol, swapBalance) : '',
    // Only the operator's own exchange is told what a purchase may cost, and not how much to buy.
    params: params?.tradeType === 'cost' ? { ...params, quantity: usdtValue } : params,
  };
}

interface SwapLabel {
  text: string;
  isWarning: boolean;
}

/** The bounds of the figure that is typed, or what is wrong with it as a message id. */
export function swapLabel(
  value: string,
  available: string,
  { min, max }: { min: number; max: number },
): SwapLabel {
  const input = new SafeDecimal(value);
  if (input.greaterThan(available)) return { text: 'swap_no_enough_balance', isWarning: true };
  if (input.greaterThan(max)) return { text: 'swap_exceed_max_limit', isWarning: true };
  const isWithin =
    new SafeDecimal(available).greaterThanOrEqualTo(min) &&
    !new SafeDecimal(available).greaterThan(max);
  return { text: `${min}-${isWithin ? available : max}`, isWarning: false };
}

/** The message of the bound that a swap breaks, with its value; nothing when it breaks none. */
export function checkSwapLimits(
  { coinValue, usdtValue }: Pick<SwapFigures, 'coinValue' | 'usdtValue'>,
  isToCoin: boolean,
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
