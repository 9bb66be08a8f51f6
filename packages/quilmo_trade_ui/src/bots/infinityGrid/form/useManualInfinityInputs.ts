import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import { useRestoreChoice } from '../../../kit/host/useRestoreChoice';
import { asInput, asPercentInput } from '../../create/asInput';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';
import type { InfinityFields } from './useInfinityGrid';

const { IG_INVEST_COIN_TYPE } = LocalStorageKeys;

interface InfinityInputs extends Required<Omit<InfinityFields, 'rate'>> {
  /** The profit per grid in per cent, as the user enters it. */
  ratePercent: string;
}

/**
 * Empty values for the inputs that are reset after a bot's creation. All other inputs stay for the
 * next bot on the pair.
 */
export const EMPTY_INPUTS = {
  lowerPrice: '',
  ratePercent: '',
  invest: '',
  slider: 0,
  source: 'text',
} as const satisfies Partial<InfinityInputs>;

const copiedInputs = ({ exchangeIGOrder: grid }: CopiedOrder) =>
  grid && {
    lowerPrice: asInput(grid.low),
    ratePercent: asPercentInput(grid.rate),
    stopLoss: asInput(grid.stop),
    takeProfit: asInput(grid.trailing),
  };

/**
 * The inputs of the form in which the user sets every parameter of an infinity grid. They are
 * emptied when the user selects another pair, and filled with the parameters of a bot that the user
 * copies.
 */
export const useManualInfinityInputs = ({ symbol, tradeAPI, exchangeOrder }: BaseTradingProps) => {
  const [inputs, change] = useBotInputs<InfinityInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    {
      createInputs: (last) => ({
        ...EMPTY_INPUTS,
        coinType: last?.coinType ?? 'quote',
        stopLoss: '',
        takeProfit: '',
      }),
      copyInputs: copiedInputs,
    },
  );

  useRestoreChoice(IG_INVEST_COIN_TYPE, (text) => {
    if (text === 'both') change({ coinType: text });
  });

  return {
    inputs,
    change,
    /** Changes the coins to invest, and saves them as the choice for the next grid. */
    setCoinType: (coinType: InfinityInputs['coinType']) => {
      LocalStorageTool.set(IG_INVEST_COIN_TYPE, coinType);
      change({ coinType });
    },
  };
};
