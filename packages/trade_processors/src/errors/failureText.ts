import { isAnswerLost } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { formatterToString } from './formatterToString';

/** Why a service has not answered a question. A lost connection has words for developers only. */
export const failureText = (failure: unknown, $st: Str): string =>
  isAnswerLost(failure) ? $st('network_error') : formatterToString(failure);
