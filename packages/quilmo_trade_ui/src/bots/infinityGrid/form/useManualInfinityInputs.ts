import { useEffect, useEffectEvent } from 'react';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { typedFigure, typedPercent } from '../../create/typedFigure';
import { type HeldInputs, useFormInputs } from '../../create/useFormInputs';
import type { InfinityFields } from './useInfinityGrid';

const { IG_INVEST_COIN_TYPE } = LocalStorageKeys;

/** As typed; the rate is in per cent. */
type InfinityInputs = Required<InfinityFields>;

/** What goes with a bot; the rest stays for the next one on the pair. */
export const NO_FIGURES = {
  lowerPrice: '',
  rate: '',
  invest: '',
  slider: 0,
  source: 'text',
} as const satisfies Partial<InfinityInputs>;

type Origin = Pick<BaseTradingProps, 'tradeAPI' | 'exchangeOrder'> & { pair: string };

const followOrigin = (
  { pair, tradeAPI, exchangeOrder }: Origin,
  last?: HeldInputs<InfinityInputs, Origin>,
): InfinityInputs => {
  const isKept = last?.origin.pair === pair && last.origin.tradeAPI === tradeAPI;
  const coinType = last?.inputs.coinType ?? 'quote';
  const kept = isKept ? last.inputs : { ...NO_FIGURES, coinType, stopLoss: '', takeProfit: '' };
  const grid = exchangeOrder?.exchangeIGOrder;
  if (!grid || exchangeOrder === last?.origin.exchangeOrder) return kept;
  return {
    ...kept,
    lowerPrice: typedFigure(grid.low),
    rate: typedPercent(grid.rate),
    stopLoss: typedFigure(grid.stop),
    takeProfit: typedFigure(grid.trailing),
  };
};

/** The inputs of the manual panel: emptied for another pair, and filled by a bot to copy. */
export const useManualInfinityInputs = ({ symbol, tradeAPI, exchangeOrder }: BaseTradingProps) => {
  const [inputs, change] = useFormInputs(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    followOrigin,
  );

  const restoreCoinType = useEffectEvent((text: string | undefined) => {
    if (text === 'both') change({ coinType: text });
  });
  useEffect(() => {
    const reading = LocalStorageTool.get(IG_INVEST_COIN_TYPE).subscribe(restoreCoinType);
    return () => reading.unsubscribe();
  }, []);

  return {
    inputs,
    change,
    /** Remembered for the next grid. */
    setCoinType: (coinType: InfinityInputs['coinType']) => {
      LocalStorageTool.set(IG_INVEST_COIN_TYPE, coinType);
      change({ coinType });
    },
  };
};
