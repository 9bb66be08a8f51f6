/*
 * Checks that a refusal's own message reaches the user, while a gateway's bare text is replaced by
 * the general advice to retry.
 */
import { expect, it } from 'vitest';
import i18n from '../../messages/I18nWrapper';
import { importFailureText } from './importFailure';

it.each<[string, unknown, string]>([
  ["a gateway's page", 'Internal Server Error', i18n.strings('network_error_retry_later')],
  ['a refusal', { code: -5, message: 'No such key' }, 'No such key'],
])('explains %s in a message for users', (_, failure, text) => {
  expect(importFailureText(failure)).toBe(text);
});
