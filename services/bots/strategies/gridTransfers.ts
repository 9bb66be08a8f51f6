import { decimalText, roundedDown } from '../../core/amounts';
import { refusalCode, refuse } from '../../core/reply';
import type { BotLedger } from '../ledger';
import { refusal } from '../refusals';
import type { Strategy } from '../strategy';
import type { GridParams } from './gridParams';
import { type GridState, gridHoldings, gridReserve } from './gridRecord';
import { unitNeeds } from './levels';

/** Clients work out what can leave from figures that were rounded for them. */
const ROUNDING = 1e-6;

/** What a user can move and change while a grid runs. */
export function gridTransfers(
  params: GridParams,
  state: GridState,
  ledger: BotLedger,
): Pick<Strategy, 'checkTransfer' | 'applyTransfer' | 'releasableProfit' | 'setTrigger'> {
  const { quote, levels } = params;

  /** Quote coins that neither the buys below nor the fees need. */
  function releasableProfit(): number {
    const { ladder, volume, withdrawnProfit } = state;
    if (!ladder || params.loan || params.isFuture) return 0;
    const needed = unitNeeds(levels, ladder.gap()).quote * volume;
    const held = gridHoldings(params, state, ledger).quote;
    return Math.max(
      0,
      roundedDown(held - needed - gridReserve(params, state) - withdrawnProfit, 8),
    );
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

    applyTransfer({ type, direction, amount, coin }) {
      if (type === 'profit') state.withdrawnProfit += amount;
      else {
        const change = direction === 'in' ? amount : -amount;
        state.margin.set(coin, (state.margin.get(coin) ?? 0) + change);
      }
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
