import type { Str } from '@kestrelvane/ui_base';
import { toast } from '../../kit/feedback/toast';

/**
 * Builds the request of a form. If an input is missing or wrong, shows a message about it and
 * returns undefined.
 */
export const buildRequestOrToast = <Request>(
  /** The message ids of the fields that are still empty. */
  [emptyField]: readonly string[],
  /** Builds the request, or throws the text of the first check that fails. */
  build: () => Request,
  $st: Str,
): Request | undefined => {
  if (emptyField) {
    toast($st('trade_input_param_please', { param: $st(emptyField) }));
    return undefined;
  }
  try {
    return build();
  } catch (validationError) {
    toast(validationError);
    return undefined;
  }
};
