import { asInput, asPercentInput } from '../../create/asInput';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';

export interface OldGridInputs {
  lowerPrice: string;
  upperPrice: string;
  count: string;
  /** The amount of base coins that each grid trades. */
  volume: string;
  stopLoss: string;
  /**
   * The fee in per cent. Absent until the user enters one, and "" when the user empties the field:
   * the fee of the exchange counts then.
   */
  fee?: string;
}

export const EMPTY_INPUTS: OldGridInputs = {
  lowerPrice: '',
  upperPrice: '',
  count: '',
  volume: '',
  stopLoss: '',
  fee: undefined,
};

const copiedInputs = ({ exchangeGridOrder: grid }: CopiedOrder): OldGridInputs | undefined =>
  grid && {
    lowerPrice: asInput(grid.low),
    upperPrice: asInput(grid.high),
    count: asInput(grid.number),
    volume: asInput(grid.amount),
    stopLoss: asInput(grid.stop),
    fee: asPercentInput(grid.userDefineFeeRate) || undefined,
  };

/**
 * The inputs of the manual form for old grids. They are emptied when the user selects another pair
 * or exchange key, and filled with the parameters of a bot that the user copies.
 */
export const useOldGridInputs = ({ symbol, tradeAPI, exchangeOrder }: BaseTradingProps) =>
  useBotInputs<OldGridInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    { createInputs: () => EMPTY_INPUTS, copyInputs: copiedInputs },
  );
