import { type ExchangeSymbol, isNonZeroNumber, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import { useState } from 'react';
import { useFormInputs } from '../../create/useFormInputs';

interface AIInvestment {
  text: string;
  slider: number;
  source: EditSource;
  /** Whether the user has entered an investment. The minimum investment doesn't replace it then. */
  isChosen: boolean;
}

const UNTOUCHED: AIInvestment = { text: '', slider: 0, source: 'text', isChosen: false };

/**
 * Holds the investment for a grid that the service proposes. It is the minimum investment until the
 * user enters another one.
 */
export const useAIInvestment = ({ symbol: pair }: ExchangeSymbol, tradeAPI: TradeAPIImpl) => {
  const [investment, change] = useFormInputs({ pair, tradeAPI }, () => UNTOUCHED);
  const [isFocused, setFocused] = useState(false);
  const setText = (text: string) => change({ text, source: 'text', isChosen: true });
  return {
    investment,
    /**
     * Props for the field with the investment. A tap on the field selects the proposed minimum, so
     * that the user's input replaces it.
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
      // Doesn't replace the text while the user is in the field. The text would no longer be
      // selected, and the user's digits would be added to its end.
      if (!isNonZeroNumber(minInvest) || investment.isChosen || isFocused) return;
      if (minInvest !== investment.text) change({ text: minInvest, source: 'text' });
    },
    clear: () => change(UNTOUCHED),
  };
};
