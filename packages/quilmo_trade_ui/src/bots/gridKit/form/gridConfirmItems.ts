import { ExchangeOrderType, GRID_TREND, type GridProParam } from '@kestrelvane/trade_lib';
import { profitPerGridText, type UserParams } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { isLeveragedGrid } from '../../types/leveragedGrids';
import type { ConfirmItem } from '../confirm/GridProConfirm';

type ItemWriter = (id: string, value: string) => ConfirmItem;

const leverageItems = (
  grid: GridProParam,
  earnCoinDisplay: string,
  item: ItemWriter,
): ConfirmItem[] => {
  const leverage = `${grid.leverage}x`;
  // The investment of a loan grid is its collateral, which the user pays in full.
  if (grid.type === ExchangeOrderType.gridLoan) return [item('trade_loan_rate', leverage)];
  // The investment of other grids includes the leverage. The user pays only this part of it.
  const margin =
    grid.earn_coin === grid.base ? grid.base_total_investment : grid.quote_total_investment;
  return [
    item('trade_leverage_rate', leverage),
    item('lib_ui_future_init_margin', `${margin} ${earnCoinDisplay}`),
  ];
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
  const { type, quote } = grid;
  const coin = symbol.baseDisplay;
  const pair = `${coin}/${quote}`;
  const item: ItemWriter = (id, value) => ({ title: $st(id), value });
  const investment = useAllCoins
    ? item('trade_grid_per_volume', `${invest} ${coin}`)
    : item('trade_investment', `${invest} ${earnCoinDisplay}`);
  const range = [
    item('grid_param_invest_earn', earnCoinDisplay),
    item('trade_price_range', `${grid.bottom}-${grid.top}`),
    item('gird_row_count', String(grid.row)),
    item('trade_profit_per_grid_no_fee', profitPerGridText(profitPerGrid) || '--'),
  ];
  const triggers: ConfirmItem[] = [];
  if (grid.condition) triggers.push(item('trade_conditional', `${grid.condition} ${quote}`));
  if (grid.loss_stop) triggers.push(item('grid_param_stop_loss', `${grid.loss_stop} ${quote}`));
  if (grid.profit_stop) triggers.push(item('trade_take_profit', `${grid.profit_stop} ${quote}`));

  if (!isLeveragedGrid(type)) return [item('sort_pair', pair), ...range, investment, ...triggers];
  const directionId = grid.trend === GRID_TREND.long ? 'grid_future_long' : 'grid_future_short';
  return [
    // Like the title of a futures grid's card: "BTC/USDT (Long BTC)".
    item('sort_pair', `${pair} ${$st(directionId, { coin })}`),
    // What is at stake comes first, since small phones show only the first rows without scrolling.
    investment,
    ...leverageItems(grid, earnCoinDisplay, item),
    ...range,
    ...triggers,
  ];
};
