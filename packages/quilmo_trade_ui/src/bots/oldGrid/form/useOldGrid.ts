import type { FormFigure } from '@kestrelvane/trade_lib';
import { GridOldProcessor } from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { pairFiguresOf } from '../../gridKit/form/pairFigures';
import type { OldGridInputs } from './oldGridInputs';

/** The parameters of the grid that the manual panel describes, with the results of all checks. */
export const useOldGrid = (
  form: BaseTradingProps,
  inputs: OldGridInputs,
  /** The fee of the exchange, as a fraction. */
  fee: FormFigure,
) =>
  GridOldProcessor.useUserParams(
    inputs.upperPrice,
    inputs.lowerPrice,
    inputs.count,
    inputs.volume,
    form.balance.baseAvailable,
    form.balance.quoteAvailable,
    inputs.stopLoss,
    fee,
    pairFiguresOf(form).currentPrice,
    form.symbol,
    form.market,
    form.tradeAPI,
    'grid',
    form.$st,
  );
