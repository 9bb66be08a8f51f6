import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { typedFigure, typedPercent } from '../../create/typedFigure';
import { type HeldInputs, useFormInputs } from '../../create/useFormInputs';

/** What stands in the fields of the manual panel. */
export interface OldGridInputs {
  lowerPrice: string;
  upperPrice: string;
  count: string;
  /** Base coins that each grid trades. */
  volume: string;
  stopLoss: string;
  /** In per cent. Absent until the user states one: then it is what the exchange takes. */
  fee?: string;
}

export const NO_INPUTS: OldGridInputs = {
  lowerPrice: '',
  upperPrice: '',
  count: '',
  volume: '',
  stopLoss: '',
  fee: undefined,
};

type InputsOrigin = Pick<BaseTradingProps, 'tradeAPI' | 'exchangeOrder'> & { pair: string };

const followOrigin = (
  { pair, tradeAPI, exchangeOrder }: InputsOrigin,
  last?: HeldInputs<OldGridInputs, InputsOrigin>,
): OldGridInputs => {
  const grid = exchangeOrder?.exchangeGridOrder;
  if (grid) {
    const { low, high, number, amount, stop, userDefineFeeRate: fee } = grid;
    return {
      lowerPrice: typedFigure(low),
      upperPrice: typedFigure(high),
      count: typedFigure(number),
      volume: typedFigure(amount),
      stopLoss: typedFigure(stop),
      fee: typedPercent(fee) || undefined,
    };
  }
  const isKept = last?.origin.pair === pair && last.origin.tradeAPI === tradeAPI;
  return isKept ? last.inputs : NO_INPUTS;
};

/** Figures typed for another pair or key are dropped; a copied bot brings its own. */
export const useOldGridInputs = ({ symbol, tradeAPI, exchangeOrder }: BaseTradingProps) =>
  useFormInputs({ pair: symbol.symbol, tradeAPI, exchangeOrder }, followOrigin);
