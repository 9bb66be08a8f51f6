import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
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
  return {
    investment,
    setText: (text: string) => change({ text, source: 'text', isChosen: true }),
    setSlider: (slider: number) => change({ slider, source: 'slider', isChosen: true }),
    followMinimum: (minInvest: string) => {
      if (minInvest && !investment.isChosen && minInvest !== investment.text) {
        change({ text: minInvest, source: 'text' });
      }
    },
    clear: () => change(UNTOUCHED),
  };
};
