import { ExchangeOrderType } from '../enums/tradeEnums';
import { botTypesExcept } from './botTypesExcept';
import { ExchangeID } from './ExchangeID';
import { MARKET_ORDER_SUPPORT_DESC, type MarketOrderSupportDesc } from './marketOrderSupportDesc';

const { QUILMO, QUILMOV2 } = ExchangeID;

const { gridV3, gridFuture, trailingStop, trailingBuy, trailingSell } = ExchangeOrderType;
const { aip, twap, smartTrade, SL_Pro, fsa, cm_fsa, SR } = ExchangeOrderType;

/**
 * Bot types that aren't enough: an exchange with only these doesn't count as one that supports
 * bots.
 */
const ignoredTypes = [aip, twap, smartTrade, SL_Pro, fsa, cm_fsa, SR, trailingBuy, trailingSell];

/** An exchange counts as one that supports bots if it supports any of these types. */
const qualifyingTypes = botTypesExcept(...ignoredTypes, trailingStop);

/**
 * The bot types of which an exchange in `getBotSupportMarketList` supports at least one. Unlike in
 * `qualifyingTypes`, trailing stops are enough, and V3 grids and futures grids aren't.
 */
const qualifyingTypesOfList = botTypesExcept(...ignoredTypes, gridV3, gridFuture);

function rowOf(market: string): MarketOrderSupportDesc | undefined {
  return MARKET_ORDER_SUPPORT_DESC[market.toLowerCase()];
}

function marketsWhere(test: (row: MarketOrderSupportDesc) => boolean): string[] {
  return Object.entries(MARKET_ORDER_SUPPORT_DESC)
    .filter(([, row]) => test(row))
    .map(([market]) => market);
}

function addQuilmoIfMissing(markets: string[]): string[] {
  return markets.includes(QUILMOV2) ? markets : [...markets, QUILMOV2];
}

/** Whether the id is the operator's own spot exchange; false for the operator's swap exchange. */
export function isQuilmo(market?: string | null): boolean {
  const id = market?.toLowerCase();
  return id === QUILMOV2 || id === QUILMO;
}

export function isTradeSupported(market: string): boolean {
  return isQuilmo(market) || !!rowOf(market)?.support.length;
}

export function getSupportExchangeList(): string[] {
  return marketsWhere((row) => row.support.length > 0);
}

/**
 * Converts a name like " KuCoin " to the id "kucoin". Returns names of unknown exchanges unchanged.
 */
export function getMarkeNameIfSupport(name: string): string {
  const id = name.trim().toLowerCase();
  return rowOf(id) ? id : name;
}

export function isBotTradeSupported(market: string): boolean {
  return (
    isQuilmo(market) || !!rowOf(market)?.support.some((type) => qualifyingTypes.includes(type))
  );
}

export function getSupportedMarketList(orderType: ExchangeOrderType): string[] {
  return addQuilmoIfMissing(marketsWhere((row) => row.support.includes(orderType)));
}

/**
 * The exchanges that support the given types. An exchange is listed once for each type that it
 * supports.
 */
export function getSupportedMarketListWithOrderTypes(orderTypes: ExchangeOrderType[]): string[] {
  return addQuilmoIfMissing(
    Object.entries(MARKET_ORDER_SUPPORT_DESC).flatMap(([market, row]) =>
      orderTypes.filter((type) => row.support.includes(type)).map(() => market),
    ),
  );
}

export function getSupportedTradeMarketInfoList(): {
  market: string;
  support: ExchangeOrderType[];
}[] {
  return Object.entries(MARKET_ORDER_SUPPORT_DESC).map(([market, { support }]) => ({
    market,
    support,
  }));
}

export function checkMarketAccessWithKVCloud(market: string): boolean {
  return isQuilmo(market) || !!rowOf(market)?.useCloud;
}

export function checkMarketSupportKVOrderBook(market: string): boolean {
  return !!rowOf(market)?.webSocket.supportOrderBook;
}

export function checkFeeRateAutoCalc(market: string): boolean {
  return !!rowOf(market)?.feeRate.autoCalc;
}

export function checkPortfolioUseCloud(market: string): boolean {
  return !!rowOf(market)?.portfolio.useCloud;
}

export function checkMarketSupportOrderType(market: string, orderType: ExchangeOrderType): boolean {
  return !!rowOf(market)?.support.includes(orderType);
}

export function getSupportAIShocksMarketList(): string[] {
  return marketsWhere((row) => !!row.aiShocks);
}

export function getBotSupportMarketList(): string[] {
  return marketsWhere((row) => row.support.some((type) => qualifyingTypesOfList.includes(type)));
}

export function checkMarketSupportSwap(market: string): boolean {
  return !!rowOf(market)?.futureTag;
}

export function checkSupportLocalLogic(market: string): boolean {
  return !!rowOf(market)?.localLogic;
}

export function checkMarketSupportV2Api(market: string): boolean {
  return !!rowOf(market)?.isV2;
}

export function checkMarketSupportSpotTrade(market: string): boolean {
  return (
    checkMarketSupportOrderType(market, ExchangeOrderType.limit) ||
    checkMarketSupportOrderType(market, ExchangeOrderType.market)
  );
}

export function checkMarketSupportFutureTrade(market: string): boolean {
  return checkMarketSupportOrderType(market, ExchangeOrderType.gridFuture);
}

export function checkMarketSupportStopLoss(market: string): boolean {
  return !!rowOf(market)?.supportStopLoss;
}

/** Always false: the app recommends no exchange over another. */
export function checkMarketRecommendQuilmo(_market: string): boolean {
  return false;
}
