import type { Str } from '@kestrelvane/ui_base';
import { toast } from '../../kit/feedback/toast';

/** What a form asks for; nothing once the user has been told what is missing or wrong. */
export const buildRequestOrToast = <Request>(
  /** The names of what is still to be filled in. */
  [emptyField]: readonly string[],
  /** Throws the text of the first check that fails. */
  build: () => Request,
  $st: Str,
): Request | undefined => {
  if (emptyField) {
    toast($st('trade_input_param_please', { param: $st(emptyField) }));
    return undefined;
  }
  try {
    return build();
  } catch (refusal) {
    toast(refusal);
    return undefined;
  }
};
