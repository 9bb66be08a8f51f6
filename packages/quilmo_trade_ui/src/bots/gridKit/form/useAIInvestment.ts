import { type ExchangeSymbol, isNonZeroNumber, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import { useState } from 'react';
import { useFormInputs } from '../../create/useFormInputs';

interface AIInvestment {
  text: string;
  slider: number;
  source: EditSource;
  /** The user has said what to invest: the least investment takes no part any more. */
  isChosen: boolean;
}

const UNTOUCHED: AIInvestment = { text: '', slider: 0, source: 'text', isChosen: false };

/** What a proposed grid invests: the least that the service takes, until the user says otherwise. */
export const useAIInvestment = ({ symbol: pair }: ExchangeSymbol, tradeAPI: TradeAPIImpl) => {
  const [investment, change] = useFormInputs({ pair, tradeAPI }, () => UNTOUCHED);
  const [isFocused, setFocused] = useState(false);
  const setText = (text: string) => change({ text, source: 'text', isChosen: true });
  return {
    investment,
    /** For the field of the investment: what is typed there replaces the minimum. */
    fieldProps: {
      onTextChanged: setText,
      onFocus: () => setFocused(true),
      onBlur: () => setFocused(false),
      textInputProps: { selectTextOnFocus: !investment.isChosen },
    },
    setText,
    setSlider: (slider: number) => change({ slider, source: 'slider', isChosen: true }),
    followMinimum: (minInvest: string) => {
      // In a focused field, a new text would undo the selection: the next digits would land behind it.
      if (!isNonZeroNumber(minInvest) || investment.isChosen || isFocused) return;
      if (minInvest !== investment.text) change({ text: minInvest, source: 'text' });
    },
    clear: () => change(UNTOUCHED),
  };
};
