import { asInput } from '../../create/asInput';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import type { Interval } from '../../create/intervalOptions';
import { useBotInputs } from '../../create/useBotInputs';

export const FREQUENCIES = [
  [600, 10, 'strateg_Min'],
  [3600, 1, 'strateg_Hour'],
  [14400, 4, 'strateg_Hour'],
  [21600, 6, 'strateg_Hour'],
  [43200, 12, 'strateg_Hour'],
  [86400, 1, 'strateg_Day'],
  [604800, 1, 'strateg_Week'],
  [2592000, 1, 'strateg_Month'],
] as const satisfies readonly Interval[];

export interface DCAInputs {
  /**
   * Seconds between two purchases. A copied bot may have an interval that the form doesn't offer.
   */
  interval: number;
  /** The cost of each purchase, in USDT. */
  invest: string;
}

export const EMPTY_INPUTS: DCAInputs = { interval: FREQUENCIES[0][0], invest: '' };

/**
 * Holds what the user enters in the DCA form. Another coin or API key resets the inputs, and a bot
 * that the user copies fills them.
 */
export const useDCAInputs = (base: string, { tradeAPI, exchangeOrder }: BaseTradingProps) =>
  useBotInputs<DCAInputs>(
    { pair: base, tradeAPI, exchangeOrder },
    {
      createInputs: () => EMPTY_INPUTS,
      copyInputs: ({ exchangeAIPOrder: plan }) =>
        plan && { interval: plan.interval, invest: asInput(plan.perVolume) },
    },
  );
