import type { Str } from '@kestrelvane/ui_base';
import { ErrorUtils } from './ErrorUtils';

/** Why a service has not answered a question, in the user's words. */
export const failureText = (failure: unknown, $st: Str): string =>
  $st(ErrorUtils.transErrorToMessageId(failure));
