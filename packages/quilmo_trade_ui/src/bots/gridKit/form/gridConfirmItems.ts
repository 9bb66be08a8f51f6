import { ExchangeOrderType, GRID_TREND, type GridProParam } from '@kestrelvane/trade_lib';
import { profitPerGridText, type UserParams } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { isLeveragedGrid } from '../../types/leveragedGrids';
import type { ConfirmItem } from '../confirm/GridProConfirm';

/**
 * The pair of a new grid. With leverage, also whether the grid is long or short, as on the cards of
 * futures grids: "BTC/USDT (Long BTC)".
 */
const pairText = ({ type, quote, trend }: GridProParam, coin: string, $st: Str): string => {
  const pair = `${coin}/${quote}`;
  if (!isLeveragedGrid(type)) return pair;
  const directionId = trend === GRID_TREND.long ? 'grid_future_long' : 'grid_future_short';
  return `${pair} ${$st(directionId, { coin })}`;
};

/**
 * The parameters of a new grid, with titles, which the user must confirm. Optional parameters are
 * left out if they aren't set.
 */
export const createCheckParamsAlertItems = (
  grid: GridProParam,
  params: UserParams,
  $st: Str,
): ConfirmItem[] => {
  const { symbol, earnCoinDisplay, invest, useAllCoins, profitPerGrid } = params;
  const { type, leverage, quote } = grid;
  const item = (id: string, value: string) => ({ title: $st(id), value });
  const items = [
    item('sort_pair', pairText(grid, symbol.baseDisplay, $st)),
    item('grid_param_invest_earn', earnCoinDisplay),
    item('trade_price_range', `${grid.bottom}-${grid.top}`),
    item('gird_row_count', String(grid.row)),
    item('trade_profit_per_grid_no_fee', profitPerGridText(profitPerGrid) || '--'),
    useAllCoins
      ? item('trade_grid_per_volume', `${invest} ${symbol.baseDisplay}`)
      : item('trade_investment', `${invest} ${earnCoinDisplay}`),
  ];
  if (leverage && type === ExchangeOrderType.gridLoan) {
    items.push(item('trade_loan_rate', `${leverage}x`));
  } else if (leverage && isLeveragedGrid(type)) {
    items.push(item('trade_leverage_rate', `${leverage}x`));
    // The investment above includes the leverage. This is what the user pays.
    const margin =
      grid.earn_coin === grid.base ? grid.base_total_investment : grid.quote_total_investment;
    items.push(item('lib_ui_future_init_margin', `${margin} ${earnCoinDisplay}`));
  }
  if (grid.condition) items.push(item('trade_conditional', `${grid.condition} ${quote}`));
  if (grid.loss_stop) items.push(item('grid_param_stop_loss', `${grid.loss_stop} ${quote}`));
  if (grid.profit_stop) items.push(item('trade_take_profit', `${grid.profit_stop} ${quote}`));
  return items;
};
