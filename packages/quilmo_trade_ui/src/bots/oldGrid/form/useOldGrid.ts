import type { FormFigure } from '@kestrelvane/trade_lib';
import { GridOldProcessor } from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { pairFiguresOf } from '../../gridKit/form/pairFigures';
import type { OldGridInputs } from './oldGridInputs';

/** The fee of the exchange. */
export interface ExchangeFee {
  /** A fraction; "" until it is known. */
  fee: FormFigure;
  /** Why the fee is missing, as in `UserParams`. */
  feeError: string;
}

/** Turns the fields of the manual form into the parameters of an old grid, and checks them. */
export const useOldGrid = (
  form: BaseTradingProps,
  inputs: OldGridInputs,
  { fee, feeError }: ExchangeFee,
) => ({
  ...GridOldProcessor.useUserParams(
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
  ),
  feeError,
});
