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
import { calculateMarginCanBuy, openLossOf, requiredMarginOf } from './manualOrderMargin';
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

/** The most margin that one order may take, in quote coins. */
const MARGIN_CAP = 20;
const REDUCING_MARGIN_CAP = 200;

/** A market order may be filled a little above the price. */
const MARKET_MARGIN = 1.0005;

type ManualOrderInputs = [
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
  /** In quote coins; 0 for no cap. */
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
  isClosing?: boolean,
  triggerType?: FutureWorkingType,
];

/** What a coin of the order costs at worst. */
function costPriceOf(
  side: ExchangeOrderSide,
  tradeType: FutureManualTradeType,
  price: string,
  markPrice: FormFigure,
  buyReferencePrice: FormFigure,
  sellReferencePrice: FormFigure,
): SafeDecimal {
  const isPriced = hasOwnPrice(tradeType);
  if (side === sell) {
    return SafeDecimal.max(sellReferencePrice, markPrice, isPriced ? price : undefined);
  }
  return isPriced ? new SafeDecimal(price) : SafeDecimal.mul(buyReferencePrice, MARKET_MARGIN);
}

function amountErrorOf(
  amount: string,
  maxAmount: string,
  minAmount: string,
  requiredMargin: string,
  marginCap: number,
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
  ...[
    side,
    tradeType,
    marginType,
    leverage,
    triggerPrice,
    price,
    amountText,
    slider,
    source,
    position,
    maxPosition,
    availableMargin,
    symbol,
    isPostOnly,
    lastPrice,
    markPrice,
    buyReferencePrice,
    sellReferencePrice,
    isReduceOnly,
    str,
    isClosing = false,
    triggerType = FutureWorkingType.CONTRACT_PRICE,
  ]: ManualOrderInputs
): FutureManualUserParams {
  const toPrice = (value: DecimalInput) => formatterDecimalToStr(value, symbol.precision);
  const toAmount = (value: DecimalInput) => formatterDecimalToStr(value, symbol.amount);
  const triggerReference = triggerType === FutureWorkingType.CONTRACT_PRICE ? lastPrice : markPrice;
  const isTriggerAbove = new SafeDecimal(triggerPrice).greaterThanOrEqualTo(triggerReference);
  const tradePrice = toPrice(hasOwnPrice(tradeType) ? price : markPrice);
  const costPrice = toPrice(
    costPriceOf(side, tradeType, price, markPrice, buyReferencePrice, sellReferencePrice),
  );

  const held = positionAmountsOf(position?.position, side, symbol);
  const marginCap = isReduceOnly ? REDUCING_MARGIN_CAP : MARGIN_CAP;
  const canOpenWith = (margin: DecimalInput) =>
    calculateMarginCanBuy(
      margin,
      side,
      tradeType,
      tradePrice,
      markPrice,
      costPrice,
      leverage,
      symbol,
    );
  const maxAmount = toAmount(
    isReduceOnly || isClosing
      ? held.closable
      : SafeDecimal.min(
          maxOrderAmountOf(held, canOpenWith(availableMargin), maxPosition, costPrice),
          canOpenWith(marginCap),
        ),
  );

  const [amount, amountPercent] = TextAndSliderSyncTool.useInvestAndInvestPercent(
    source,
    tradePrice,
    amountText,
    slider,
    sell,
    maxAmount,
    symbol.amount,
    tradeType !== FutureManualTradeType.market,
  );
  const opening = SafeDecimal.sub(amount, held.reversal);
  const openLoss = openLossOf(side, tradeType, tradePrice, markPrice, costPrice);
  const requiredMargin = toPrice(requiredMarginOf(opening, openLoss, costPrice, leverage));
  const isFree = isStopOrder(tradeType) && isReduceOnly && !isClosing;
  const amountError =
    isNonZeroNumber(amount) && !isFree
      ? amountErrorOf(
          amount,
          maxAmount,
          minOrderAmountOf(symbol, tradePrice, isReduceOnly),
          requiredMargin,
          marginCap,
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
    isSupportReduceOnly: isStopOrder(tradeType) || isNonZeroNumber(held.closable),
    orderType: futureOrderTypeOf(tradeType, side, isTriggerAbove),
    enableChangeMarginType: !isNonZeroNumber(position?.position),
  };
}

/** What closing so much of a position would bring, as text; "--" while that can't be said. */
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
