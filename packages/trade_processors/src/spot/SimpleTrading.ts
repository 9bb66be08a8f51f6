/*
 * Bundles the limit checks and parsers for an order's figures with two hooks that tie a text field
 * to a slider. Both hooks pass the current inputs and the previous state to a sync function, then
 * reduce the resulting state to a pair of text and slider position. That state belongs to the
 * calling component, so the hooks must run in the same order on each render.
 */
import type { ExchangeOrderSide, ExchangeSymbol, FormFigure } from '@kestrelvane/trade_lib';
import { getMaxAmount, getMaxCost, getMinAmount, getMinCost } from '../shared/orderLimits';
import type { TextAndPosition } from '../textAndSlider/TextAndSliderSyncTool';
import { useDerivedState } from '../textAndSlider/useDerivedState';
import {
  checkPrice,
  parseAmountSupportTrading,
  parseCostSupportTrading,
  parsePriceSupportTrading,
} from './parseOrderFigures';
import { initialSyncState, syncOrderAmount, syncOrderValue } from './syncTextAndSlider';

function useInvestAndInvestPercent(
  price: FormFigure,
  text: string,
  slider: number,
  side: ExchangeOrderSide,
  balance: FormFigure,
  symbol: ExchangeSymbol,
): TextAndPosition {
  const inputs = { price, text, slider, side, total: balance, decimals: symbol.amount };
  const state = useDerivedState(initialSyncState, (previous) => syncOrderAmount(previous, inputs));
  // The position is undefined while the slider leads. A caller must not read that as 0.
  return [state.text, state.isSliderLeading ? undefined : state.sliderPosition];
}

function useTextAndSlider(
  text: string,
  slider: number,
  min: number,
  max: number,
  percentMode = false,
  decimals = 4,
): TextAndPosition {
  // Without the last two arguments, the figures are plain values with 4 decimals.
  const inputs = { text, slider, min, max, percentMode, decimals };
  const state = useDerivedState(initialSyncState, (previous) => syncOrderValue(previous, inputs));
  return [state.text, state.isSliderLeading ? undefined : state.sliderPosition];
}

/** Checks an order's price, amount and cost against the limits of its pair. */
export const SimpleTrading = {
  getMinAmount,
  getMinCost,
  getMaxAmount,
  getMaxCost,
  checkPrice,
  parsePriceSupportTrading,
  parseAmountSupportTrading,
  parseCostSupportTrading,
  useInvestAndInvestPercent,
  useTextAndSlider,
} as const;
