import {
  type DecimalInput,
  ExchangeOrderSide,
  type ExchangeSymbol,
  type FormFigure,
  type FutureMarginType,
  type FuturePosition,
  FutureWorkingType,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { EditSource } from '../shared/InvestState';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import { maxOrderAmountOf, minOrderAmountOf, positionAmountsOf } from './manualOrderAmount';
import {
  amountForMargin,
  calculateMarginCanBuy,
  MARGIN_CAP,
  openLossOf,
  requiredMarginOf,
} from './manualOrderMargin';
import { type FutureManualUserParams, getCreateOrderRequest } from './manualOrderRequest';
import {
  FutureManualTradeType,
  futureOrderTypeOf,
  hasOwnPrice,
  isStopOrder,
} from './manualOrderTypes';
import { useLeverageConfigure, useMaxPositionForSymbol } from './useLeverageConfigure';

const { formatterDecimalToStr } = NumberCommonUtils;
const { sell } = ExchangeOrderSide;

/** The maximum margin of an order that only reduces a position, in quote coins. */
const REDUCING_MARGIN_CAP = 200;

/**
 * Factor for the price of market purchases. It leaves a reserve, since they may be filled a little
 * above the last price.
 */
const MARKET_PRICE_RESERVE = 1.0005;

interface OrderPrices {
  price: string;
  markPrice: FormFigure;
  buyReferencePrice: FormFigure;
  sellReferencePrice: FormFigure;
}

/**
 * The price from which the margin of an order is calculated: the highest one that may apply to it,
 * so that the margin is never too low.
 */
function costPriceOf(
  side: ExchangeOrderSide,
  tradeType: FutureManualTradeType,
  { price, markPrice, buyReferencePrice, sellReferencePrice }: OrderPrices,
): SafeDecimal {
  const isPriced = hasOwnPrice(tradeType);
  if (side === sell) {
    return SafeDecimal.max(sellReferencePrice, markPrice, isPriced ? price : undefined);
  }
  return isPriced
    ? new SafeDecimal(price)
    : SafeDecimal.mul(buyReferencePrice, MARKET_PRICE_RESERVE);
}

interface AmountLimits {
  minAmount: string;
  maxAmount: string;
  requiredMargin: string;
  marginCap: number;
}

/** Returns the user's message for an amount outside its limits; "" for a valid amount. */
function validateAmount(
  amount: string,
  { minAmount, maxAmount, requiredMargin, marginCap }: AmountLimits,
  { baseDisplay, quote }: ExchangeSymbol,
  str: Str,
): string {
  const ordered = new SafeDecimal(amount);
  if (ordered.greaterThan(maxAmount)) {
    return new SafeDecimal(requiredMargin).greaterThanOrEqualTo(marginCap)
      ? str('future_required_margin_too_large', { max: `${marginCap} ${quote}` })
      : str('trade_amount_need_less', { max: `${maxAmount} ${baseDisplay}` });
  }
  return ordered.lessThan(minAmount)
    ? str('trade_amount_need_more', { min: `${minAmount} ${baseDisplay}` })
    : '';
}

function useUserParams(
  side: ExchangeOrderSide,
  tradeType: FutureManualTradeType,
  marginType: FutureMarginType,
  leverage: FormFigure,
  triggerPrice: string,
  price: string,
  amountText: string,
  slider: number,
  source: EditSource,
  position: Pick<FuturePosition, 'position'> | undefined,
  /** The exchange's maximum for the value of the position, in quote coins; 0 for no maximum. */
  maxPosition: FormFigure,
  availableMargin: FormFigure,
  symbol: ExchangeSymbol,
  isPostOnly: boolean,
  lastPrice: FormFigure,
  markPrice: FormFigure,
  buyReferencePrice: FormFigure,
  sellReferencePrice: FormFigure,
  isReduceOnly: boolean,
  str: Str,
  isClosing = false,
  triggerType: FutureWorkingType = FutureWorkingType.CONTRACT_PRICE,
): FutureManualUserParams {
  const toPrice = (value: DecimalInput) => formatterDecimalToStr(value, symbol.precision);
  const toAmount = (value: DecimalInput) => formatterDecimalToStr(value, symbol.amount);
  const triggerReference = triggerType === FutureWorkingType.CONTRACT_PRICE ? lastPrice : markPrice;
  const isTriggerAbove = new SafeDecimal(triggerPrice).greaterThanOrEqualTo(triggerReference);
  const tradePrice = toPrice(hasOwnPrice(tradeType) ? price : markPrice);
  const costPrice = toPrice(
    costPriceOf(side, tradeType, {
      price,
      markPrice,
      buyReferencePrice,
      sellReferencePrice,
    }),
  );

  const order = { side, tradeType, tradePrice, markPrice, costPrice };

  const positionAmounts = positionAmountsOf(position?.position, side, symbol);
  const marginCap = isReduceOnly ? REDUCING_MARGIN_CAP : MARGIN_CAP;
  const canOpenWith = (margin: DecimalInput) => amountForMargin(margin, order, leverage, symbol);
  const maxAmount = toAmount(
    isReduceOnly || isClosing
      ? positionAmounts.closable
      : SafeDecimal.min(
          maxOrderAmountOf(positionAmounts, canOpenWith(availableMargin), maxPosition, costPrice),
          canOpenWith(marginCap),
        ),
  );

  const [amount, amountPercent] = TextAndSliderSyncTool.useInvestAndInvestPercent(
    source,
    tradePrice,
    amountText,
    slider,
    // Purchases have a maximum in base coins, too, as only sales have on the spot market.
    sell,
    maxAmount,
    symbol.amount,
    tradeType !== FutureManualTradeType.market,
  );
  const openingAmount = SafeDecimal.sub(amount, positionAmounts.reversal);
  const requiredMargin = toPrice(
    requiredMarginOf(openingAmount, openLossOf(order), costPrice, leverage),
  );
  const isAmountUnlimited = isStopOrder(tradeType) && isReduceOnly && !isClosing;
  const amountError =
    isNonZeroNumber(amount) && !isAmountUnlimited
      ? validateAmount(
          amount,
          {
            minAmount: minOrderAmountOf(symbol, tradePrice, isReduceOnly),
            maxAmount,
            requiredMargin,
            marginCap,
          },
          symbol,
          str,
        )
      : '';

  return {
    side,
    tradeType,
    marginType,
    leverage,
    price,
    triggerPrice,
    symbol,
    isPostOnly,
    isReduceOnly,
    triggerType,
    amount,
    amountPercent,
    amountError,
    maxAmount,
    balance: toPrice(availableMargin),
    requiredMargin,
    tradePrice,
    isSupportReduceOnly: isStopOrder(tradeType) || isNonZeroNumber(positionAmounts.closable),
    orderType: futureOrderTypeOf(tradeType, side, isTriggerAbove),
    enableChangeMarginType: !isNonZeroNumber(position?.position),
  };
}

/** The profit of closing `amount` of a position, as text; "--" until amount and price are known. */
function usePositionEstProfit(
  position: Pick<FuturePosition, 'position' | 'open_price'>,
  symbol: ExchangeSymbol,
  tradeType: FutureManualTradeType,
  amount: string,
  price: FormFigure,
  stopMarketPrice: FormFigure,
  marketPrice: FormFigure,
): string {
  const closingPrice = {
    limit: price,
    stop_limit: price,
    market: marketPrice,
    stop_limit_market: stopMarketPrice,
  }[tradeType];
  if (![amount, closingPrice].every(isNonZeroNumber)) return '--';
  const rise = SafeDecimal.sub(closingPrice, position.open_price).mul(amount);
  const isLong = new SafeDecimal(position.position).greaterThan(0);
  return formatterDecimalToStr(isLong ? rise : rise.neg(), symbol.precision);
}

/** Orders that a trader places on a perpetual swap by hand. */
export const FutureManualProcessor = {
  useUserParams,
  getCreateOrderRequest,
  calculateMarginCanBuy,
  useLeverageConfigure,
  useMaxPositionForSymbol,
  usePositionEstProfit,
} as const;
