import type { ExchangeOrder } from '../ExchangeOrder';
import { innerOrderKeyByType } from '../innerOrder';
import { _calcCMFSAProfit, _calcFSAProfit } from './arbitrageProfit';
import { _calcGridProProfit } from './gridProfit';
import { calcInvestPlanProfit } from './investPlanProfit';
import { _calcGridProfit } from './pairedGridProfit';
import { _calcSRProfit, type CoinTicker } from './smartRebalanceProfit';
import { _calcSmartTradeProfit } from './smartTradeProfit';
import { _calcTrailingStopProfit, calcStopLimitProfit } from './stopOrderProfit';

/**
 * Calculates the profit of an order of any type at a price, and writes it into the order. For
 * orders that other code shares, use `valueOrder`.
 *
 * @param swapPrice the contract's price, for the arbitrage bots
 * @param tickers the prices of the held coins, for smart rebalance
 */
export function calcGridOrderProfit(
  order: ExchangeOrder,
  price: number,
  swapPrice?: number,
  tickers?: readonly CoinTicker[] | null,
): ExchangeOrder {
  switch (order.orderType) {
    case 'grid':
    case 'ig':
      return _calcGridProfit(order, price);
    case 'grid_v3':
    case 'grid_pro':
    case 'grid_classic':
    case 'short_grid':
    case 'loan_grid':
    case 'leverage_grid':
    case 'future_grid':
    case 'short_leverage_grid':
      // Pass 0 for a stopped bot: without a closing price, it must not be valued at today's price.
      return _calcGridProProfit(order, order.isRunning ? price : 0);
    case 'stop-limit':
      return calcStopLimitProfit(order);
    case 'trailing_stop':
      return _calcTrailingStopProfit(order, price);
    case 'aip':
    case 'twap':
      return calcInvestPlanProfit(order, price);
    case 'smart_trade':
      return _calcSmartTradeProfit(order, price);
    case 'fsa':
      return _calcFSAProfit(order, price, swapPrice);
    case 'cm_fsa':
      return _calcCMFSAProfit(order, price, swapPrice);
    case 'smart_rebalance':
      return _calcSRProfit(order, tickers);
    case 'stop_limit_pro':
    case 'trailing_buy':
    case 'trailing_sell':
    case 'limit':
    case 'market':
      return order;
    default:
      // Leave the profit of unknown bot types unchanged: a newer server may send types that this
      // version of the app doesn't know.
      order.orderType satisfies never;
      return order;
  }
}

/**
 * Like `calcGridOrderProfit`, but writes the profit into a copy: lists, cards and detail screens
 * share the order. Only the type-specific record is copied, not the server's data, so this is cheap
 * at every price change.
 */
export function valueOrder(
  order: ExchangeOrder,
  price: number,
  swapPrice?: number,
  tickers?: readonly CoinTicker[] | null,
): ExchangeOrder {
  const key = innerOrderKeyByType[order.orderType];
  if (!key || !order[key]) return order;
  return calcGridOrderProfit({ ...order, [key]: { ...order[key] } }, price, swapPrice, tickers);
}
