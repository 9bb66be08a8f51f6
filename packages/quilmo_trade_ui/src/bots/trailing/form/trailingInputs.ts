import { SmartTradeType } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import { asInput, asPercentInput } from '../../create/asInput';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';

interface TrailingInputs {
  trigger: string;
  /** How far the price must rise from its lowest or fall from its highest, in per cent. */
  percent: string;
  invest: string;
  /** The slider's position: the fraction of the balance to invest. */
  slider: number;
  source: EditSource;
}

export const EMPTY_INPUTS: TrailingInputs = {
  trigger: '',
  percent: '',
  invest: '',
  slider: 0,
  source: 'text',
};

const copyInputs = ({ exchangeSmartTradeOrder: copied }: CopiedOrder) => {
  if (!copied) return undefined;
  const [trigger, fraction] =
    copied.smartType === SmartTradeType.smart_trade_buy_only
      ? [copied.buy, copied.trailingBuyPercent]
      : [copied.trigger, copied.trailingPercentage];
  return { trigger: asInput(trigger), percent: asPercentInput(fraction) };
};

/**
 * The inputs of a trailing buy or sell. They are emptied when the user selects another pair or
 * exchange key, and a copied bot fills in its prices.
 */
export const useTrailingInputs = ({ symbol, tradeAPI, exchangeOrder }: BaseTradingProps) =>
  useBotInputs<TrailingInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    {
      createInputs: () => EMPTY_INPUTS,
      copyInputs,
    },
  );
