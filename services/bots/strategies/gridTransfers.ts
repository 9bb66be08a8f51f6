import { decimalText, roundedDown } from '../../core/amounts';
import { refusalCode, refuse } from '../../core/reply';
import { refusal } from '../refusals';
import type { Strategy } from '../strategy';
import { gridHoldings, gridReserve, type RunningGrid } from './gridRecord';
import { unitNeeds } from './levels';

/**
 * How much more than the maximum amount a client may request: clients calculate the maximum from
 * rounded numbers.
 */
const ROUNDING = 1e-6;

/**
 * Returns the functions by which a user transfers money and changes trigger prices while a grid
 * runs.
 */
export function gridTransfers(
  grid: RunningGrid,
): Pick<Strategy, 'checkTransfer' | 'applyTransfer' | 'releasableProfit' | 'setTrigger'> {
  const { params, state } = grid;
  const { quote, levels } = params;

  /**
   * The profit that the user can withdraw: the quote coins that neither the open buy orders nor the
   * fees need.
   */
  function releasableProfit(): number {
    const { gridOrders, volume, withdrawnProfit } = state;
    if (!gridOrders || params.loan || params.isFuture) return 0;
    const needed = unitNeeds(levels, gridOrders.gap()).quote * volume;
    const held = gridHoldings(grid).quote;
    return Math.max(0, roundedDown(held - needed - gridReserve(grid) - withdrawnProfit, 8));
  }

  return {
    releasableProfit,

    checkTransfer({ type, direction, amount, coin }) {
      if (type === 'profit') {
        if (direction === 'in' || coin !== quote) {
          refuse(refusalCode.malformed, `profit leaves a grid, in ${quote}`);
        }
        const maxAmount = releasableProfit();
        if (amount > maxAmount + ROUNDING) {
          refuse(refusal.tooMuch, `at most ${maxAmount} ${quote}`, {
            max_amount: decimalText(maxAmount),
          });
        }
        return;
      }
      if (type !== 'margin' || !(params.loan || params.isFuture)) {
        refuse(refusalCode.malformed, `a ${params.type} takes no ${type}`);
      }
      if (direction === 'out' && amount > (state.margin.get(coin) ?? 0)) {
        refuse(refusal.marginTooSmall, 'only margin that was added can leave');
      }
    },

    applyTransfer({ type, direction, amount, coin }, { price }) {
      const change = direction === 'in' ? amount : -amount;
      state.movedIn += change * price(coin, params.earn_coin);
      if (type === 'profit') state.withdrawnProfit += amount;
      else state.margin.set(coin, (state.margin.get(coin) ?? 0) + change);
    },

    setTrigger({ type, price, direction }) {
      if (type === 'stop-profit') state.profitStop = price;
      else if (type === 'stop-loss') state.lossStop = price;
      else if (type === 'condition' && price !== undefined && state.condition !== undefined) {
        state.condition = price;
        state.conditionDirection = direction;
      } else refuse(refusalCode.malformed, `this bot has no trigger ${type} to set`);
    },
  };
}
