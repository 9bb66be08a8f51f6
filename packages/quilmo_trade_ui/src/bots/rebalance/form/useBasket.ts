import {
  ExchangeOrderType,
  SmartRebalanceMode,
  type SmartRebalanceSubType,
} from '@kestrelvane/trade_lib';
import {
  type EditSource,
  SmartRebalanceProcessor,
  type SRCoinEntry,
} from '@kestrelvane/trade_processors';
import { useCallback, useRef, useState } from 'react';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { PERIODS } from './rebalanceOptions';

export interface RebalanceRule {
  isOn: boolean;
  mode: SmartRebalanceMode;
  /**
   * What triggers the rebalancing: an interval in seconds or, in the mode "threshold", a deviation
   * as a fraction.
   */
  param: string;
}

export const EVERY_FIVE_MINUTES: RebalanceRule = {
  isOn: true,
  mode: SmartRebalanceMode.periodic,
  param: PERIODS[0].param,
};

/**
 * Makes a setter of `SmartRebalanceProcessor` available: the processor doesn't return the setter,
 * but passes it to a callback. Returns a function that calls the setter, and the callback for the
 * processor.
 */
const useProcessorSetter = <Value>() => {
  const processorSetter = useRef<(value: Value) => void>(undefined);
  const receive = useCallback((setter: (value: Value) => void) => {
    processorSetter.current = setter;
  }, []);
  const set = useCallback((value: Value) => processorSetter.current?.(value), []);
  return [set, receive] as const;
};

interface Investment {
  text: string;
  slider: number;
  source: EditSource;
}
const NO_INVESTMENT: Investment = { text: '', slider: 0, source: 'text' };

/** The state of a creation form for baskets: the coins and the investment. */
export const useBasket = (
  subType: SmartRebalanceSubType,
  available: number,
  { isOn, mode, param }: RebalanceRule,
) => {
  const [{ text, slider, source }, setInvestment] = useState(NO_INVESTMENT);
  const [setCoin, receiveCoinSetter] = useProcessorSetter<SRCoinEntry>();
  const [setCoins, receiveCoinsSetter] = useProcessorSetter<SRCoinEntry[]>();
  const params = SmartRebalanceProcessor.useUserParams(
    ExchangeOrderType.SR,
    subType,
    text,
    slider,
    source,
    available,
    isOn,
    mode,
    param,
    receiveCoinSetter,
    receiveCoinsSetter,
  );
  const setText = (input: string) => setInvestment({ text: input, slider: 0, source: 'text' });
  useKeepInvestment(source, { invest: params.invest, totalAvailable: params.balance }, setText);
  return {
    params,
    setCoin,
    setCoins,
    setText,
    setSlider: (position: number) =>
      setInvestment({ text: '', slider: position, source: 'slider' }),
    clearInvestment: () => setInvestment(NO_INVESTMENT),
  };
};

export type Basket = ReturnType<typeof useBasket>;
