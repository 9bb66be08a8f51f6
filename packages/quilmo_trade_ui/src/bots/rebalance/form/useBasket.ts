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

/** What makes a basket restore its shares. */
export interface RebalanceRule {
  isOn: boolean;
  mode: SmartRebalanceMode;
  /** Seconds of a period, or the fraction of a deviation. */
  param: string;
}

export const EVERY_FIVE_MINUTES: RebalanceRule = {
  isOn: true,
  mode: SmartRebalanceMode.periodic,
  param: PERIODS[0].param,
};

/** Keeps the latest setter of the processor in a ref. */
const useLatestSetter = <Value>() => {
  const latestSetter = useRef<(value: Value) => void>(undefined);
  const receive = useCallback((setter: (value: Value) => void) => {
    latestSetter.current = setter;
  }, []);
  const set = useCallback((value: Value) => latestSetter.current?.(value), []);
  return [set, receive] as const;
};

interface Investment {
  text: string;
  slider: number;
  source: EditSource;
}
const NO_INVESTMENT: Investment = { text: '', slider: 0, source: 'text' };

/** A basket while it is put together: its coins, and what is invested in them. */
export const useBasket = (
  subType: SmartRebalanceSubType,
  available: number,
  { isOn, mode, param }: RebalanceRule,
) => {
  const [{ text, slider, source }, setInvestment] = useState(NO_INVESTMENT);
  const [setCoin, receiveCoinSetter] = useLatestSetter<SRCoinEntry>();
  const [setCoins, receiveCoinsSetter] = useLatestSetter<SRCoinEntry[]>();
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
