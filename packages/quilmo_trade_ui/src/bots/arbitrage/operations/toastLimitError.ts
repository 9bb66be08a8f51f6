import { toastBottom } from '../../../kit/feedback/toast';
import type { FSAGapLimitInputHandle } from './FSAGapLimitInput';

/** Shows the error of an invalid limit. Returns whether there is an error. */
export const toastLimitError = ({ investError }: FSAGapLimitInputHandle): boolean => {
  if (investError) toastBottom(investError);
  return investError !== undefined;
};
