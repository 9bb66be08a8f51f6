/*
 * Collects functions from many modules under one default export. The object adds no wrapper and no
 * state, so a call through it runs the same function as a direct import. A typical path starts
 * with `convertToExchangeOrder`, which turns a bot record into an order, and goes on to
 * `achievePropertyExchangeOrder`, which reads a value from that order. Callers may also take a
 * function out of the object before they call it, so an entry mustn't depend on `this`.
 */
import { loadTradeExchangeInfo } from '../exchanges/tradeExchangeInfo';
import { hmac } from '../keys/hmac';
import { capitalize, unCamelCase } from '../keys/identifierText';
import { checkApiAccessWithKV } from '../keys/keyAccess';
import { random32String } from '../keys/random32String';
import {
  getCurrencyBase,
  parseBaseDisplay,
  parseDisplay,
  parseLeverageInfo,
} from '../pairs/display';
import { _convertToExternalOrderInfo } from './conversion/commonBotFields';
import { convertToExchangeOrder } from './conversion/convertToExchangeOrder';
import { _convertToInnerOrderInfo } from './conversion/gridOrder';
import { convertToFutureExchangeOrder } from './convertToFutureExchangeOrder';
import { _calcTotalCostByEarnBase, _calcTotalCostByEarnQuote } from './gridEarnings';
import { getFutureInnerOrder, getInnerOrder } from './innerOrder';
import { achievePropertyExchangeOrder } from './orderProperty';
import { convertState, handleFutureState, handleState } from './orderState';
import { _calcCMFSAProfit, _calcFSAProfit } from './profit/arbitrageProfit';
import {
  _calcGridProfitByEarnBase,
  _calcGridProfitByEarnQuote,
  _calcGridProProfit,
} from './profit/gridProfit';
import { _calcGridProfit } from './profit/pairedGridProfit';
import { _calcSRProfit } from './profit/smartRebalanceProfit';
import { _calcSmartTradeProfit } from './profit/smartTradeProfit';
import { _calcTrailingStopProfit } from './profit/stopOrderProfit';
import { calcGridOrderProfit } from './profit/valueOrder';

export { TransferToSymbol } from '../pairs/display';

/**
 * All order functions in one object, for the screens. Code of this library imports the single
 * files.
 */
const TradeUtils = {
  parseDisplay,
  parseBaseDisplay,
  loadTradeExchangeInfo,
  achievePropertyExchangeOrder,
  _calcGridProfit,
  _calcGridProfitByEarnQuote,
  _calcGridProfitByEarnBase,
  _calcTotalCostByEarnBase,
  _calcTotalCostByEarnQuote,
  _calcGridProProfit,
  _calcTrailingStopProfit,
  _calcSmartTradeProfit,
  _calcFSAProfit,
  _calcCMFSAProfit,
  _calcSRProfit,
  calcGridOrderProfit,
  convertState,
  handleState,
  handleFutureState,
  hmac,
  unCamelCase,
  capitalize,
  random32String,
  checkApiAccessWithKV,
  _convertToExternalOrderInfo,
  _convertToInnerOrderInfo,
  convertToExchangeOrder,
  getInnerOrder,
  parseLeverageInfo,
  getCurrencyBase,
  convertToFutureExchangeOrder,
  getFutureInnerOrder,
};

/**
 * Property names are shorthand for the imported names, so renaming an import here also renames
 * what callers use. `TransferToSymbol` is a named export and no property of this object. A module
 * imported above would create an import cycle if it imported this object in turn.
 */
export default TradeUtils;
