import { isAnswerLost, isRecord } from '@kestrelvane/trade_lib';
import i18n from '../../messages/I18nWrapper';

const byCode = new Map<unknown, string>([
  [-99, 'api_key_error_invalid_format'],
  [-14, 'api_key_error_invalid_permission'],
  [40121619, 'api_key_error_invalid_permission'],
]);

/** Why a key could not be imported. Support reads the record that stands below. */
export function importFailureText(error: unknown): string {
  const { strings } = i18n;
  if (!error) return strings('trade_error_unknown');
  const { code, message, data } = isRecord(error) ? error : {};
  const reason = byCode.get(code);
  if (reason) return `${strings(reason)}\n${JSON.stringify(error)}`;
  // Such a failure has words for developers only: "timeout of 10000ms exceeded".
  if (isAnswerLost(error) || (isRecord(data) && data.isHttpClientError)) {
    return strings('network_error_retry_later');
  }
  if (message) return String(message);
  return `${strings('trade_error_unknown')} ${JSON.stringify(error)}`;
}
