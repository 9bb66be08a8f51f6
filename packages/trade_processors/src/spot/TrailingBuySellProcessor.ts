/*
 * Prepares and checks orders that wait for a trigger price and then trail the market, in one
 * direction per order. The side decides the unit of the invested figure: base coins for a sale,
 * quote coins for a purchase. `useUserParams` makes that choice on each render and derives
 * decimals, balance, bounds and expected yield from it. `getCreateOrderRequest` later relies on
 * these values, checks them in a fixed order and writes them into the request fields for the side.
 */
import {
  ExchangeOrderSide,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
  type SmartTradeParams,
  SmartTradeType,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants } from '../errors/TradeErrorConstants';
import { emptyFields } from '../shared/emptyFields';
import type { EditSource, InvestState } from '../shared/InvestState';
import { investStateOf } from '../shared/investStateOf';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import { costDecimalsOf } from './costDecimals';
import { readTrailingPercent } from './trailingPercent';

const { formatterDecimalToStr } = NumberCommonUtils;

export interface TrailingUserParams {
  side: ExchangeOrderSide;
  triggerPrice: string;
  trailingPercentText: string;
  /** The trailing distance as a fraction: 0.01 is 1 %. */
  trailingPercent: string;
  symbol: ExchangeSymbol;
  orderType: SmartTradeParams['type'];
  smartTradeType: SmartTradeType;
  /**
   * The decimals of `invest`, `balance` and `minInvest`, which share one unit.
   */
  investPrecision: number;
  investUnit: string;
  balance: string;
  minInvest: string;
  invest: string;
  investSlider: number | undefined;
  investState: InvestState;
  /**
   * What the order yields at the trigger price: base coins for a purchase, quote coins for a sale.
   */
  volume: string;
  emptyErrors: string[];
}

/**
 * A sale of 0.5 coins at a trigger of 20000 yields 10000 quote coins; a purchase for 500 at the
 * same trigger yields 0.025 base coins.
 */
function volumeOf(isSell: boolean, trigger: string, invest: string, symbol: ExchangeSymbol) {
  // Also keeps an empty or zero trigger out of the division below.
  if (![trigger, invest].every(isNonZeroNumber)) return '0';
  return isSell
    ? formatterDecimalToStr(SafeDecimal.mul(trigger, invest), symbol.precision)
    : formatterDecimalToStr(SafeDecimal.div(invest, trigger), symbol.amount);
}

function useUserParams(
  side: ExchangeOrderSide,
  triggerPrice: string,
  /** The trailing distance in percent: "1" is 1 %. */
  trailingPercentText: string,
  slider: number,
  investText: string,
  source: EditSource,
  baseBalance: number | string,
  quoteBalance: number | string,
  symbol: ExchangeSymbol,
  orderType: SmartTradeParams['type'],
): TrailingUserParams {
  const isSell = side === ExchangeOrderSide.sell;
  const investPrecision = isSell ? symbol.amount : costDecimalsOf(symbol);
  const balance = formatterDecimalToStr(isSell ? baseBalance : quoteBalance, investPrecision);
  // Both limits are in the unit of `invest`: the sale limit counts base coins, the purchase limit
  // quote coins.
  const bounds = isSell ? symbol.limit?.dumping : symbol.limit?.spending;
  // Rounds up so that the minimum shown to the user isn't below the exchange's own.
  const minInvest = formatterDecimalToStr(bounds?.min, investPrecision, SafeDecimal.ROUND_CEIL);
  // The balance caps the maximum, and stands alone if the exchange sets none.
  const maxInvest = isNonZeroNumber(bounds?.max)
    ? formatterDecimalToStr(SafeDecimal.min(bounds?.max, balance), investPrecision)
    : balance;
  const [invest, investSlider] = TextAndSliderSyncTool.useGridInvestAndInvestPercent(
    source,
    investText,
    slider,
    balance,
    investPrecision,
  );
  // The trailing fraction keeps 3 decimals, which are steps of 0.1 %: "1.24" becomes 0.012, and
  // "1.25" becomes 0.013. An invested figure of zero goes to `investStateOf` as an empty text.
  return {
    side,
    triggerPrice,
    trailingPercentText,
    trailingPercent: formatterDecimalToStr(
      SafeDecimal.div(trailingPercentText, 100),
      3,
      SafeDecimal.ROUND_HALF_UP,
    ),
    symbol,
    orderType,
    smartTradeType: isSell
      ? SmartTradeType.smart_trade_sell_only
      : SmartTradeType.smart_trade_buy_only,
    investPrecision,
    investUnit: isSell ? symbol.baseDisplay : symbol.quote,
    balance,
    minInvest,
    invest,
    investSlider,
    investState: investStateOf(isNonZeroNumber(invest) ? invest : '', minInvest, maxInvest),
    volume: volumeOf(isSell, triggerPrice, invest, symbol),
    emptyErrors: emptyFields({
      order_trigger_price: triggerPrice,
      [isSell ? 'trade_sell_amount' : 'trade_purchase_volume']: invest,
      trailing_stop_limit_order_trailing_percent: trailingPercentText,
    }),
  };
}

function checkInvest(params: TrailingUserParams, str: Str): void {
  const { side, invest, balance, minInvest, investState, investUnit } = params;
  // Must precede the check for "large": the upper bound is at most the balance, so a figure above
  // the balance would otherwise get the message about the exchange's maximum.
  if (new SafeDecimal(invest).greaterThan(balance)) throw str('not_enough_balance');
  const isSell = side === ExchangeOrderSide.sell;
  if (investState.state === 'small') {
    const min = `${minInvest} ${investUnit}`;
    // Amount messages go with base coins and cost messages with quote coins, to match
    // `investUnit`.
    throw isSell ? TradeErrorConstants.lowAmount(min, str) : TradeErrorConstants.lowCost(min, str);
  }
  if (investState.state === 'large') {
    const max = `${investState.max} ${investUnit}`;
    throw isSell
      ? str('trade_error_high_amount', { amount: max })
      : str('trade_error_high_cost', { cost: max });
  }
}

function getCreateOrderRequest(params: TrailingUserParams, str: Str): SmartTradeParams {
  const { side, triggerPrice, invest, symbol } = params;
  // Empty fields are refused before `checkInvest` and `readTrailingPercent` interpret them as
  // numbers.
  if (params.emptyErrors.length > 0) throw str('trade_params_not_fill_enough');
  checkInvest(params, str);
  const percent = readTrailingPercent(params.trailingPercent, str);
  // `amount` holds base coins for a sale but quote coins for a purchase. Neither side has a stop
  // loss, hence the 0.
  const commonFields = {
    base: symbol.base,
    quote: symbol.quote,
    type: params.orderType,
    smart_type: params.smartTradeType,
    amount: invest,
    loss_stop: '0',
  };
  // The trigger price and the distance go into different fields for the two sides. A sale uses
  // `trigger` and `trailing_percentage`; a purchase uses `buy` and `trailing_buy_percent`, with
  // the two sale fields set to 0. Mixing them up would turn the order into one for the other
  // direction.
  return side === ExchangeOrderSide.sell
    ? { ...commonFields, buy: '0', trigger: triggerPrice, trailing_percentage: percent }
    : {
        ...commonFields,
        buy: triggerPrice,
        trigger: '0',
        trailing_percentage: '0',
        trailing_buy_percent: percent,
      };
}

/**
 * Bots that buy when the price has risen from its low, or sell when it has fallen from its high.
 */
export const TrailingBuySellProcessor = { useUserParams, getCreateOrderRequest } as const;
