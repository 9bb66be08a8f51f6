import type { ExchangeSymbol, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import { useState } from 'react';

interface AIInvestment {
  text: string;
  slider: number;
  source: EditSource;
  /** The user has said what to invest: the least investment takes no part any more. */
  isChosen: boolean;
}

const UNTOUCHED: AIInvestment = { text: '', slider: 0, source: 'text', isChosen: false };

/** What the AI grid invests: the least that the service takes, until the user says otherwise. */
export const useAIInvestment = (symbol: ExchangeSymbol, tradeAPI: TradeAPIImpl) => {
  const pair = symbol.symbol;
  const [held, setHeld] = useState({ ...UNTOUCHED, pair, tradeAPI });
  const isOurs = held.pair === pair && held.tradeAPI === tradeAPI;
  const investment = isOurs ? held : { ...UNTOUCHED, pair, tradeAPI };
  if (!isOurs) setHeld(investment);

  const change = (changes: Partial<AIInvestment>) => setHeld((now) => ({ ...now, ...changes }));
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
