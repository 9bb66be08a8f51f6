import { useSingleRun } from '../../bots/create/useSingleRun';
import { shieldTaps } from '../../kit/widgets/ClosingShield';

/**
 * Places one order at a time. The last of several quick taps would otherwise ask for the figures
 * that the new order has just taken out of the form, over the word that there is one.
 */
export const useOrderRun = (clearInputs: () => void) =>
  useSingleRun(() => {
    clearInputs();
    shieldTaps();
  });
