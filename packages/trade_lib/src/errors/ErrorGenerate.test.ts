/*
 * Checks how failures of many shapes become the error that callers get. `generateError` fills gaps
 * with defaults, while `generateErrorFromResponse` looks at `response.data`, then at `data`, and
 * only then builds a record from the failure's own code and message.
 */
import { AxiosError } from 'axios';
import { describe, expect, it } from 'vitest';
import { ErrorGenerate } from './ErrorGenerate';

/**
 * `JSON.stringify` throws on this cycle, so the table row that uses it reaches the fallback to
 * `String()`, which gives "[object Object]".
 */
const circular: Record<string, unknown> = {};
circular.self = circular;

describe('ErrorGenerate', () => {
  it('uses defaults only for absent values', () => {
    // 0 and "" must survive: `??` replaces only null and undefined, whereas `||` would turn both
    // into the defaults.
    expect(ErrorGenerate.generateError(0, '')).toEqual({ code: 0, message: '', data: {} });
    expect(ErrorGenerate.generateError(null)).toEqual({
      code: -1,
      message: 'unknown_error_message',
      data: {},
    });
  });

  it.each([
    [undefined, { code: -1, message: 'null error', data: {} }],
    [{ response: { data: { code: -3 } }, message: 'no' }, { code: -3 }],
    [{ data: { code: -4 } }, { code: -4 }],
    [
      {
        response: {
          data: '<!DOCTYPE html>\n<html><head><title>502\n Bad Gateway</title></head><body>…',
        },
      },
      '502 Bad Gateway',
    ],
    [{ response: { data: '<html><h1>One moment</h1>please</html>' } }, 'One moment please'],
    [{ response: { data: 'a < b' } }, 'a < b'],
    ['not implement', { code: -1, message: 'not implement', data: { isHttpClientError: false } }],
    [
      { msg: 'm', code: 5 },
      { code: 5, message: 'm', data: { isHttpClientError: false } },
    ],
    [{ a: 1 }, { code: -1, message: '{"a":1}', data: { isHttpClientError: false } }],
    [circular, { code: -1, message: '[object Object]', data: { isHttpClientError: false } }],
    [
      new AxiosError('Network Error', 'ERR_NETWORK'),
      { code: 'ERR_NETWORK', message: 'Network Error', data: { isHttpClientError: true } },
    ],
  ])('converts failure %#: %j', (failure, error) => {
    expect(ErrorGenerate.generateErrorFromResponse(failure)).toEqual(error);
  });
});
