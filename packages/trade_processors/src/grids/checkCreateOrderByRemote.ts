/*
 * Asks the bot service whether a grid can be created, by mapping the fields of a create request to
 * those of the check.
 */
import type {
  ExchangeSymbol,
  FormFigure,
  GridCheckResult,
  GridProParam,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Observable } from 'rxjs';

export function checkCreateOrderByRemote(
  grid: GridProParam,
  symbol: ExchangeSymbol,
  market: string,
  tradeAPI: Pick<TradeAPIImpl, 'checkGridOrderCanCreate'>,
  fee: FormFigure,
): Observable<GridCheckResult> {
  // The row count is sent as text. The fee comes from the caller's argument, not from the grid,
  // and the answer is passed on unchanged, so errors are left to the subscriber.
  return tradeAPI.checkGridOrderCanCreate({
    kv_order_type: grid.type,
    symbol,
    market,
    base_total_investment: grid.base_total_investment,
    quote_total_investment: grid.quote_total_investment,
    top: grid.top,
    bottom: grid.bottom,
    row: String(grid.row),
    earn_coin: grid.earn_coin,
    trend: grid.trend,
    grid_type: grid.grid_type,
    loss_stop: grid.loss_stop,
    profit_stop: grid.profit_stop,
    leverage: grid.leverage,
    per_volume: grid.per_volume,
    open_price: grid.open_price,
    condition: grid.condition,
    condition_direction: grid.condition_direction,
    fee_rate: fee,
  });
}
