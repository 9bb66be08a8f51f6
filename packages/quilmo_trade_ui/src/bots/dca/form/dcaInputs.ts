import type { BaseTradingProps } from '../../create/BaseTradingProps';
import type { Interval } from '../../create/intervalOptions';
import { typedFigure } from '../../create/typedFigure';
import { type HeldInputs, useFormInputs } from '../../create/useFormInputs';

export const FREQUENCIES = [
  [600, 10, 'strateg_Min'],
  [3600, 1, 'strateg_Hour'],
  [14400, 4, 'strateg_Hour'],
  [21600, 6, 'strateg_Hour'],
  [43200, 12, 'strateg_Hour'],
  [86400, 1, 'strateg_Day'],
  [604800, 1, 'strateg_Week'],
  [2592000, 1, 'strateg_Month'],
] as const satisfies readonly Interval[];

export interface DCAInputs {
  /** Seconds between two purchases. A copied bot may have one that isn't offered. */
  interval: number;
  /** What each purchase costs. */
  invest: string;
}

export const NO_PLAN: DCAInputs = { interval: FREQUENCIES[0][0], invest: '' };

type Origin = Pick<BaseTradingProps, 'tradeAPI' | 'exchangeOrder'> & { base: string };

const followOrigin = (
  { base, tradeAPI, exchangeOrder }: Origin,
  last?: HeldInputs<DCAInputs, Origin>,
): DCAInputs => {
  const plan = exchangeOrder?.exchangeAIPOrder;
  if (plan) return { interval: plan.interval, invest: typedFigure(plan.perVolume) };
  const isKept = last?.origin.base === base && last.origin.tradeAPI === tradeAPI;
  return isKept ? last.inputs : NO_PLAN;
};

/** A plan typed for another coin or key is dropped; a copied bot brings its own. */
export const useDCAInputs = (base: string, { tradeAPI, exchangeOrder }: BaseTradingProps) =>
  useFormInputs({ base, tradeAPI, exchangeOrder }, followOrigin);
