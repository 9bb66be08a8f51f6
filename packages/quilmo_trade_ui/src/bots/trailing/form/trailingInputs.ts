import { SmartTradeType } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import { asInput, asPercentInput } from '../../create/asInput';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';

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

const copiedTrail = ({ exchangeSmartTradeOrder: copied }: CopiedOrder) => {
  if (!copied) return undefined;
  const [trigger, share] =
    copied.smartType === SmartTradeType.smart_trade_buy_only
      ? [copied.buy, copied.trailingBuyPercent]
      : [copied.trigger, copied.trailingPercentage];
  return { trigger: asInput(trigger), percent: asPercentInput(share) };
};

/** Figures typed for another pair or key are dropped; a copied bot brings some of its own. */
export const useTrailingInputs = ({ symbol, tradeAPI, exchangeOrder }: BaseTradingProps) =>
  useBotInputs<TrailingInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    {
      createInputs: (last) => ({ ...NO_FIGURES, slider: last?.slider ?? 0 }),
      copyInputs: copiedTrail,
    },
  );
