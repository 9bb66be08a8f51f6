import { type ExchangeSymbol, isNonZeroNumber, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import { useState } from 'react';
import { useFormInputs } from '../../create/useFormInputs';

interface AIInvestment {
  text: string;
  slider: number;
  source: EditSource;
  /** Whether the user has entered an investment, which the minimum must not replace. */
  isChosen: boolean;
}

const UNTOUCHED: AIInvestment = { text: '', slider: 0, source: 'text', isChosen: false };

/**
 * The investment of a grid that the service proposes: the minimum, until the user enters another
 * one.
 */
export const useAIInvestment = ({ symbol: pair }: ExchangeSymbol, tradeAPI: TradeAPIImpl) => {
  const [investment, change] = useFormInputs({ pair, tradeAPI }, () => UNTOUCHED);
  const [isFocused, setFocused] = useState(false);
  const setText = (text: string) => change({ text, source: 'text', isChosen: true });
  return {
    investment,
    /**
     * The props of the investment field. When the field gets the focus, it selects the proposed
     * minimum, so that the user's input replaces it.
     */
    fieldProps: {
      onTextChanged: setText,
      onFocus: () => setFocused(true),
      onBlur: () => setFocused(false),
      textInputProps: { selectTextOnFocus: !investment.isChosen },
    },
    setText,
    setSlider: (slider: number) => change({ slider, source: 'slider', isChosen: true }),
    followMinimum: (minInvest: string) => {
      // The text of a focused field isn't changed: that would end the selection, and the user's
      // digits would be appended to the new text.
      if (!isNonZeroNumber(minInvest) || investment.isChosen || isFocused) return;
      if (minInvest !== investment.text) change({ text: minInvest, source: 'text' });
    },
    clear: () => change(UNTOUCHED),
  };
};
