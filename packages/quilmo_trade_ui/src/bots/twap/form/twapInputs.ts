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

/** An order that is spread over time, as equal slices. */
export interface SliceInputs {
  /** Seconds between two slices. */
  interval: number;
  slice: string;
  count: string;
}

/** Each side keeps its own figures. */
interface TWAPInputs extends Record<ExchangeOrderSide, SliceInputs> {
  side: ExchangeOrderSide;
}

const [[SHORTEST]] = INTERVALS;
const NO_SLICES: SliceInputs = { interval: SHORTEST, slice: '', count: '' };
export const NO_FIGURES = { buy: NO_SLICES, sell: NO_SLICES };

const copiedSlices = (
  { exchangeTWAPOrder: copied }: CopiedOrder,
  inputs: TWAPInputs,
): Partial<TWAPInputs> | undefined => {
  if (!copied?.side) return undefined;
  const { side, interval, totalTimes } = copied;
  const isOffered = INTERVALS.some(([seconds]) => seconds === interval);
  const slices = {
    ...inputs[side],
    interval: isOffered ? interval : SHORTEST,
    count: asInput(totalTimes),
  };
  return { side, [side]: slices };
};

/** Figures typed for another pair or key are dropped; a copied bot brings some of its own. */
export const useTWAPInputs = ({ symbol, tradeAPI, exchangeOrder }: BaseTradingProps) =>
  useBotInputs<TWAPInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    {
      createInputs: (last) => ({ ...NO_FIGURES, side: last?.side ?? ExchangeOrderSide.buy }),
      copyInputs: copiedSlices,
    },
  );
