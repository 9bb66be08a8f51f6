import { isAxiosError } from 'axios';
import { memberOf } from '../checks/fromOutside';
import { isEmpty } from './isEmpty';
import { readableText } from './readableText';

/**
 * A failed request. When a server rejected the request, callers get the server's own record
 * instead.
 */
export interface TradeError {
  /** The error code; a text only for errors of the HTTP client, such as "ECONNABORTED". */
  code: number | string;
  message: string;
  data: unknown;
}

function generateError(
  code?: TradeError['code'] | null,
  message?: string | null,
  data?: unknown,
): TradeError {
  return { code: code ?? -1, message: message ?? 'unknown_error_message', data: data ?? {} };
}

function textOf(failure: unknown): string {
  if (typeof failure === 'string') return failure;
  try {
    return JSON.stringify(failure) || String(failure);
  } catch {
    return String(failure) || 'ajax_unknown_error';
  }
}

/**
 * The error that callers of a failed request get: the server's response, or else a `TradeError`.
 */
function generateErrorFromResponse(failure: unknown): unknown {
  if (!failure) return generateError(-1, 'null error');

  const body = memberOf(memberOf(failure, 'response'), 'data');
  if (!isEmpty(body)) return typeof body === 'string' ? readableText(body) : body;
  const data = memberOf(failure, 'data');
  if (!isEmpty(data)) return data;

  const code = memberOf(failure, 'code');
  const message = memberOf(failure, 'message') || memberOf(failure, 'msg');
  return generateError(
    code && (typeof code === 'number' || typeof code === 'string') ? code : -1,
    message ? String(message) : textOf(failure),
    { isHttpClientError: isAxiosError(failure) },
  );
}

export const ErrorGenerate = { generateError, generateErrorFromResponse };
