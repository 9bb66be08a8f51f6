import { toastBottom } from '../../../kit/feedback/toast';
import type { FSAGapLimitInputHandle } from './FSAGapLimitInput';

/** Shows why the entered price gap limit is invalid. Returns false for a valid limit. */
export const toastLimitError = ({ investError }: FSAGapLimitInputHandle): boolean => {
  if (investError) toastBottom(investError);
  return investError !== undefined;
};
