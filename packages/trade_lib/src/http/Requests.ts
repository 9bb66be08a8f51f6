import axios, { isAxiosError, type Method } from 'axios';
import { defer, type Observable, retry, timer } from 'rxjs';
import { randomInt } from '../numbers/randomInt';

export interface RequestParam {
  key: string;
  value: string | number | null | undefined;
}

interface PlainRequest {
  method: string;
  /** The URL, including the query. */
  url: string;
  headers?: readonly { key: string; value: string }[];
  /** The text of the body, which is sent unchanged. */
  body?: string;
}

const TIMEOUT_MS = 10_000;
const MAX_RETRIES = 3;
const RETRY_DELAY_MS = 1000;

/** The error of a request that an exchange rejected or never answered. */
export class FailedRequest extends Error {
  override readonly name = 'FailedRequest';
  constructor(
    message: string,
    /** The HTTP status; 0 if no response arrived. */
    readonly status: number,
    readonly responseText: string,
  ) {
    super(message);
  }
  get response(): string {
    return this.responseText;
  }
  get _response(): string {
    return this.responseText;
  }
  /**
   * Callers read this error like an event of an XMLHttpRequest, whose `target` has the status and
   * the text of the response.
   */
  get target(): this {
    return this;
  }
}

const failureOf = (failure: unknown): FailedRequest => {
  const response = isAxiosError<unknown>(failure) ? failure.response : undefined;
  const message = failure instanceof Error ? failure.message : String(failure);
  return new FailedRequest(message, response?.status ?? 0, String(response?.data ?? ''));
};

/** Sends the request at each subscription, and emits the text of the response. */
function _request({ method, url, headers = [], body }: PlainRequest): Observable<string> {
  return defer(async () => {
    const sent = Object.fromEntries(headers.map(({ key, value }) => [key, value]));
    const { data } = await axios
      .request<string>({
        method: method as Method,
        url,
        headers: sent,
        data: body || undefined,
        timeout: TIMEOUT_MS,
        responseType: 'text',
        // Send and return plain texts: signatures cover every character of the body, and callers
        // parse the response themselves.
        transformRequest: (text: unknown) => text,
        transformResponse: (text: unknown) => text,
      })
      .catch((failure: unknown) => {
        throw failureOf(failure);
      });
    return data;
  });
}

/**
 * Repeats a failed request. Only for requests that may be executed twice, such as a cancellation: an
 * order whose response was lost may have been placed.
 */
function _requestWithRetry<T>(
  request: Observable<T>,
  count = MAX_RETRIES,
  delay = RETRY_DELAY_MS,
): Observable<T> {
  return request.pipe(retry({ count, delay: () => timer(delay) }));
}

/**
 * Sends requests to exchanges. Responses stay texts, since each exchange has a format of its own.
 */
export const Requests = { _request, _requestWithRetry } as const;

const isGiven = ({ value }: RequestParam) => value !== undefined && value !== null;

const buildParamsBody = (params: readonly RequestParam[]): string =>
  params
    .filter(isGiven)
    .map(({ key, value }) => `${key}=${value}`)
    .join('&');

const buildUrl = (url: string, params: readonly RequestParam[]): string => {
  const query = buildParamsBody(params);
  return query ? `${url}?${query}` : url;
};

const buildJsonBody = (params: readonly RequestParam[]): string =>
  JSON.stringify(Object.fromEntries(params.filter(isGiven).map(({ key, value }) => [key, value])));

/**
 * Functions that build requests to exchanges. They leave out parameters without a value, and don't
 * URL-encode values, since exchanges sign plain texts.
 */
export const RequestUtils = { buildUrl, buildParamsBody, buildJsonBody, randomInt } as const;
