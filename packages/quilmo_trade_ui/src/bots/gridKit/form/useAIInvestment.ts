import { type ExchangeSymbol, isNonZeroNumber, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import { useState } from 'react';
import { useFormInputs } from '../../create/useFormInputs';
import { useKeepInvestment } from '../../create/useKeepInvestment';

interface InvestmentInputs {
  text: string;
  slider: number;
  source: EditSource;
  /** Whether the user has entered an investment. The minimum investment doesn't replace it then. */
  isChosen: boolean;
}

const UNTOUCHED: InvestmentInputs = { text: '', slider: 0, source: 'text', isChosen: false };

/** Holds the investment for a grid that the service proposes. */
export const useAIInvestment = ({ symbol: pair }: ExchangeSymbol, tradeAPI: TradeAPIImpl) => {
  const [inputs, change] = useFormInputs({ pair, tradeAPI }, () => UNTOUCHED);
  const [isFocused, setFocused] = useState(false);
  const setText = (text: string) => change({ text, source: 'text', isChosen: true });
  return {
    ...inputs,
    /**
     * Props for the field with the investment. A tap on the field selects the proposed minimum, so
     * that the user's input replaces it.
     */
    fieldProps: {
      onTextChanged: setText,
      onFocus: () => setFocused(true),
      onBlur: () => setFocused(false),
      textInputProps: { selectTextOnFocus: !inputs.isChosen },
    },
    setText,
    setSlider: (slider: number) => change({ slider, source: 'slider', isChosen: true }),
    /**
     * Whether the minimum investment may replace the text. Not while the user is in the field: the
     * text would no longer be selected, and the user's digits would be added to its end.
     */
    followsMinimum: !inputs.isChosen && !isFocused,
    proposeText: (text: string) => change({ text, source: 'text' }),
    clear: () => change(UNTOUCHED),
  };
};

interface InvestmentParams {
  minInvest: string;
  invest: string;
  totalAvailable: string;
}

/**
 * Proposes the minimum investment until the user enters another one, which then stays the same when
 * the balance changes.
 */
export const useProposeMinimum = (
  investment: ReturnType<typeof useAIInvestment>,
  params: InvestmentParams,
): void => {
  const { minInvest } = params;
  const isNewMinimum = isNonZeroNumber(minInvest) && minInvest !== investment.text;
  if (investment.followsMinimum && isNewMinimum) investment.proposeText(minInvest);
  useKeepInvestment(investment.source, params, investment.setText);
};
