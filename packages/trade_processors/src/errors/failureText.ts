import type { Str } from '@kestrelvane/ui_base';
import { ErrorUtils } from './ErrorUtils';

/** The user's message for a request that got no valid response. */
export const failureText = (failure: unknown, $st: Str): string =>
  $st(ErrorUtils.transErrorToMessageId(failure));
