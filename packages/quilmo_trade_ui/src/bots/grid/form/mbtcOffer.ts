import {
  ExchangeOrderType,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { GridClassicProcessor, type UserParams } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { concatMap, EMPTY, type Observable, of } from 'rxjs';
import { SelectorSheet } from '../../../kit/sheets/SelectorSheet';
import type { AppSheetHandle } from '../../../kit/sheets/StackBottomSheetContext';

/**
 * The smallest investment that suits the BTC pair, in quote coins. The pair's minimum order is too
 * large to divide less money between the grids.
 */
const MIN_BTC_PAIR_INVESTMENT = 3000;
const MBTC_IN_A_BTC = 1000;

interface OfferContext {
  tradeAPI: Pick<TradeAPIImpl, 'getSymbol'>;
  /**
   * The user's membership. Users with the membership "mm" aren't offered to trade thousandths of a
   * bitcoin (mBTC).
   */
  membership?: string;
  appSheet: AppSheetHandle;
  $st: Str;
}

const passesChecks = (params: UserParams, $st: Str) => {
  try {
    GridClassicProcessor.getCreateOrderRequest(params, $st);
    return true;
  } catch {
    return false;
  }
};

/**
 * The pair for thousandths of a bitcoin (mBTC), if the investment is too small for the BTC pair.
 * Otherwise undefined.
 */
const findMBTCPair = (
  params: UserParams,
  { tradeAPI, membership, $st }: OfferContext,
): ExchangeSymbol | undefined => {
  const { emptyErrors, botType, symbol, invest, useAllCoins } = params;
  const isSmall =
    emptyErrors.length === 0 &&
    botType === ExchangeOrderType.gridV3 &&
    symbol.base === 'BTC' &&
    new SafeDecimal(invest).lessThan(MIN_BTC_PAIR_INVESTMENT) &&
    !useAllCoins;
  const pair = isSmall ? tradeAPI.getSymbol('MBTC', symbol.quote) : undefined;
  return pair && membership !== 'mm' && passesChecks(params, $st) ? pair : undefined;
};

/**
 * Converts the parameters of a grid for the pair that trades thousandths of a bitcoin (mBTC): every
 * price is divided by 1000.
 */
const convertToMBTC = (params: UserParams, symbol: ExchangeSymbol): UserParams => {
  const price = (text: string) =>
    text &&
    NumberCommonUtils.formatterDecimalToStr(SafeDecimal.div(text, MBTC_IN_A_BTC), symbol.precision);
  return {
    ...params,
    symbol,
    top: price(params.top),
    bottom: price(params.bottom),
    currentPrice: price(params.currentPrice),
    triggerPrice: price(params.triggerPrice),
    stopLostPrice: price(params.stopLostPrice),
    takeProfitPrice: price(params.takeProfitPrice),
  };
};

/**
 * Offers to trade thousandths of a bitcoin (mBTC) if the investment is too small for the BTC pair.
 * Emits the parameters for the chosen pair, or nothing when the user cancels.
 */
export const offerMBTC = (params: UserParams, context: OfferContext): Observable<UserParams> => {
  const { appSheet, $st } = context;
  const pair = findMBTCPair(params, context);
  if (!pair) return of(params);
  const title = $st('use_quote_instead', { quote: pair.baseDisplay });
  return SelectorSheet(
    appSheet,
    title,
    $st('investment_low_use_MBTC_instead_tip'),
    [
      { key: pair.baseDisplay, name: title },
      {
        key: params.symbol.baseDisplay,
        name: $st('still_use_quote', { quote: params.symbol.baseDisplay }),
      },
    ],
    pair.baseDisplay,
  ).pipe(
    concatMap((key) => {
      if (!key) return EMPTY;
      return of(key === pair.baseDisplay ? convertToMBTC(params, pair) : params);
    }),
  );
};
