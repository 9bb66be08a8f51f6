/*
 * Chooses the builder for a request by testing its parameter records one after another. The first
 * record that qualifies decides, and later ones are ignored, so the order of the tests matters
 * when several are filled in. The builders only rearrange fields and send nothing.
 */
import type { CreateOrderRequest } from '../../orders/CreateOrderRequest';
import type { BotOrder } from './BotOrder';
import { infinityGrid, newerGrid, oldGrid } from './grids';
import { arbitrage, coinMarginedArbitrage, dca, rebalance, twap } from './investments';
import { smartTrade, stopLimit, stopLimitPro, trailingStop } from './triggeredOrders';

/**
 * Both types lead to the same builder, which sends either as `trailing_stop`.
 */
const trailingTypes: readonly string[] = ['trailing_stop', 'trailing_sell'];

/** The new bot that a request describes; `undefined` for a market order or a manual order. */
export function botOrderOf(request: CreateOrderRequest): BotOrder | undefined {
  const { stopLimitParam, STProParams, smartTradeParams, gridParam, gridProParam } = request;
  const { trailingStopLimitParam, aipParam, twapParam, igParam } = request;
  const { fsaParams, cm_fsaParams } = request;

  // Ignore a parameter record if its `type` doesn't match the record's name.
  if (stopLimitParam?.customParam.type === 'stop-limit') return stopLimit(stopLimitParam);
  if (STProParams?.type === 'stop_limit_pro') return stopLimitPro(STProParams);
  if (smartTradeParams?.type === 'smart_trade') return smartTrade(smartTradeParams);
  if (gridParam?.type === 'grid') return oldGrid(gridParam);
  // Several grid types share this record, so its presence is enough and its own `type` travels on
  // to the service.
  if (gridProParam) return newerGrid(gridProParam);
  if (request.smartRebalance?.type === 'smart_rebalance') return rebalance(request.smartRebalance);
  if (trailingStopLimitParam && trailingTypes.includes(trailingStopLimitParam.type)) {
    return trailingStop(trailingStopLimitParam);
  }
  if (aipParam?.type === 'aip') return dca(aipParam);
  if (twapParam?.type === 'twap') return twap(twapParam);
  // Ends the search, so a market order wins over the three records tested below.
  if (request.marketParam?.type === 'market') return undefined;
  if (igParam?.type === 'ig') return infinityGrid(igParam);
  if (fsaParams?.type === 'fsa') return arbitrage(fsaParams);
  if (cm_fsaParams?.type === 'cm_fsa') return coinMarginedArbitrage(cm_fsaParams);
  return undefined;
}
