import { SmartTradeType } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { typedFigure, typedPercent } from '../../create/typedFigure';
import { type HeldInputs, useFormInputs } from '../../create/useFormInputs';

interface TrailingInputs {
  trigger: string;
  /** How far the price must turn from its lowest or highest, in per cent. */
  percent: string;
  invest: string;
  /** The part of what is available, from 0 to 1. */
  slider: number;
  /** Which of the two was touched last: it decides the investment. */
  source: EditSource;
}

export const NO_FIGURES = { trigger: '', percent: '', invest: '', source: 'text' } as const;

type Origin = Pick<BaseTradingProps, 'tradeAPI' | 'exchangeOrder'> & { pair: string };

const followOrigin = (
  { pair, tradeAPI, exchangeOrder }: Origin,
  last?: HeldInputs<TrailingInputs, Origin>,
): TrailingInputs => {
  const isKept = last?.origin.pair === pair && last.origin.tradeAPI === tradeAPI;
  const kept = isKept ? last.inputs : { ...NO_FIGURES, slider: last?.inputs.slider ?? 0 };
  const copied = exchangeOrder?.exchangeSmartTradeOrder;
  if (!copied) return kept;
  const [trigger, share] =
    copied.smartType === SmartTradeType.smart_trade_buy_only
      ? [copied.buy, copied.trailingBuyPercent]
      : [copied.trigger, copied.trailingPercentage];
  return { ...kept, trigger: typedFigure(trigger), percent: typedPercent(share) };
};

/** Figures typed for another pair or key are dropped; a copied bot brings some of its own. */
export const useTrailingInputs = ({ symbol, tradeAPI, exchangeOrder }: BaseTradingProps) =>
  useFormInputs({ pair: symbol.symbol, tradeAPI, exchangeOrder }, followOrigin);
