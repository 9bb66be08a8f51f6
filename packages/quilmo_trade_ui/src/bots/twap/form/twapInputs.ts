import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { asInput } from '../../create/asInput';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import type { Interval } from '../../create/intervalOptions';
import { useBotInputs } from '../../create/useBotInputs';

export const INTERVALS = [
  [10, 10, 'grid_order_lasting_second'],
  [30, 30, 'grid_order_lasting_second'],
  [60, 1, 'grid_order_lasting_minute'],
  [300, 5, 'grid_order_lasting_minute'],
] as const satisfies readonly Interval[];

export interface SliceInputs {
  /** The time between two slices, in seconds. */
  interval: number;
  slice: string;
  count: string;
}

/**
 * The inputs of the TWAP form: the selected side, and separate fields for a purchase and a sale.
 */
interface TWAPInputs extends Record<ExchangeOrderSide, SliceInputs> {
  side: ExchangeOrderSide;
}

const [[SHORTEST_INTERVAL]] = INTERVALS;
const NO_SLICES: SliceInputs = { interval: SHORTEST_INTERVAL, slice: '', count: '' };
export const EMPTY_INPUTS = { buy: NO_SLICES, sell: NO_SLICES };

const copyInputs = (
  { exchangeTWAPOrder: copied }: CopiedOrder,
  inputs: TWAPInputs,
): Partial<TWAPInputs> | undefined => {
  if (!copied?.side) return undefined;
  const { side, interval, totalTimes } = copied;
  const isOffered = INTERVALS.some(([seconds]) => seconds === interval);
  const slices = {
    ...inputs[side],
    interval: isOffered ? interval : SHORTEST_INTERVAL,
    count: asInput(totalTimes),
  };
  return { side, [side]: slices };
};

/**
 * The inputs of the TWAP form. They are emptied when the user selects another pair or exchange key,
 * and a copied bot fills in all but the size of a slice.
 */
export const useTWAPInputs = ({ symbol, tradeAPI, exchangeOrder }: BaseTradingProps) =>
  useBotInputs<TWAPInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    {
      createInputs: (last) => ({ ...EMPTY_INPUTS, side: last?.side ?? ExchangeOrderSide.buy }),
      copyInputs,
    },
  );
