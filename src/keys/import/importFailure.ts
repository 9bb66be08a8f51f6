import { isAnswerLost, isRecord } from '@kestrelvane/trade_lib';
import i18n from '../../messages/I18nWrapper';

const messageIdByCode = new Map<unknown, string>([
  [-99, 'api_key_error_invalid_format'],
  [-14, 'api_key_error_invalid_permission'],
  [40121619, 'api_key_error_invalid_permission'],
]);

/**
 * Explains why an API key could not be imported. The JSON below the text is for the support team.
 */
export function importFailureText(error: unknown): string {
  const { strings } = i18n;
  if (!error) return strings('trade_error_unknown');
  const { code, message, data } = isRecord(error) ? error : {};
  const messageId = messageIdByCode.get(code);
  if (messageId) return `${strings(messageId)}\n${JSON.stringify(error)}`;
  // Replaces the messages of network errors, which are for developers, such as "timeout of 10000ms
  // exceeded".
  if (isAnswerLost(error) || (isRecord(data) && data.isHttpClientError)) {
    return strings('network_error_retry_later');
  }
  if (message) return String(message);
  return `${strings('trade_error_unknown')} ${JSON.stringify(error)}`;
}
