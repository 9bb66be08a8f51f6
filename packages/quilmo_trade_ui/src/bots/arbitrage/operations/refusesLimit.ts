import { toastBottom } from '../../../kit/feedback/toast';
import type { FSAGapLimitInputHandle } from './FSAGapLimitInput';

/** Says what is wrong with the limit that has been typed, if anything is. */
export const refusesLimit = ({ investError }: FSAGapLimitInputHandle): boolean => {
  if (investError) toastBottom(investError);
  return investError !== undefined;
};
