import { ExchangeOrderSide, type ExchangeSymbol, type FormFigure } from '@kestrelvane/trade_lib';
import type { EditSource } from '../shared/InvestState';
import { initialAmountState, syncAmount } from './syncAmount';
import { initialBatchState, syncBatch } from './syncBatch';
import { initialValueState, syncValue } from './syncValue';
import { useDerivedState } from './useDerivedState';

/** The text to show, and the slider's new position; `undefined` while it must not move. */
export type TextAndPosition = [text: string, position: number | undefined];

function useInvestAndInvestPercent(
  source: EditSource,
  price: FormFigure,
  text: string,
  slider: number,
  side: ExchangeOrderSide,
  total: FormFigure,
  decimals: number,
  followPrice = true,
): TextAndPosition {
  const inputs = { source, price, text, slider, side, total, decimals, followPrice };
  const state = useDerivedState(initialAmountState, (previous) => syncAmount(previous, inputs));
  return [state.text, source === 'text' || state.mustMoveSlider ? state.fraction : undefined];
}

/**
 * Keeps an investment and its slider in sync. No price is needed, since the investment is in the
 * same coin as the balance.
 */
const useGridInvestAndInvestPercent = (
  source: EditSource,
  text: string,
  slider: number,
  total: FormFigure,
  decimals: number,
): TextAndPosition =>
  useInvestAndInvestPercent(source, '', text, slider, ExchangeOrderSide.sell, total, decimals);

function useTextAndSlider(
  source: EditSource,
  text: string,
  slider: number,
  min: number,
  max: number,
  percentMode = false,
  decimals = 4,
): TextAndPosition {
  const inputs = { source, text, slider, min, max, percentMode, decimals };
  const state = useDerivedState(initialValueState, (previous) => syncValue(previous, inputs));
  return [state.text, source === 'text' ? state.value : undefined];
}

function useSeparateTradingSync(
  source: EditSource,
  text: string,
  slider: number,
  side: ExchangeOrderSide,
  count: FormFigure,
  priceSum: FormFigure,
  total: FormFigure,
  symbol: ExchangeSymbol,
): [text: string, position: number | undefined, cost: string] {
  const inputs = { source, text, slider, side, count, priceSum, total, symbol };
  const state = useDerivedState(initialBatchState, (previous) => syncBatch(previous, inputs));
  return [state.text, source === 'text' ? state.fraction : undefined, state.cost];
}

/** Keeps two controls in sync: a text field, and a slider for its fraction of the balance. */
export const TextAndSliderSyncTool = {
  useInvestAndInvestPercent,
  useGridInvestAndInvestPercent,
  useTextAndSlider,
  useSeparateTradingSync,
} as const;
