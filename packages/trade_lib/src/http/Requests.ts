import axios, { isAxiosError, type Method } from 'axios';
import { defer, type Observable, retry, timer } from 'rxjs';
import { randomInt } from '../numbers/randomInt';

export interface Pair {
  key: string;
  value: string | number | null | undefined;
}

interface PlainRequest {
  method: string;
  /** With its query. */
  url: string;
  headers?: readonly { key: string; value: string }[] | undefined;
  /** Sent as it stands. */
  body?: string;
}

const TIMEOUT_MS = 10_000;
const MAX_RETRIES = 3;
const RETRY_DELAY_MS = 1000;

/** A request that an exchange refused, or that never got an answer. */
export class FailedRequest extends Error {
  override readonly name = 'FailedRequest';
  constructor(
    message: string,
    /** 0 without an answer. */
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
  /** Some failures used to come as an event, and are still read like one. */
  get target(): this {
    return this;
  }
}

const failureOf = (failure: unknown): FailedRequest => {
  const response = isAxiosError<unknown>(failure) ? failure.response : undefined;
  const message = failure instanceof Error ? failure.message : String(failure);
  return new FailedRequest(message, response?.status ?? 0, String(response?.data ?? ''));
};

/** Sends at each subscription, and gives the answer's text. */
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
        // Signatures cover every character of the body, and readers parse the answer themselves.
        transformRequest: (text: unknown) => text,
        transformResponse: (text: unknown) => text,
      })
      .catch((failure: unknown) => {
        throw failureOf(failure);
      });
    return data;
  });
}

/** Only for questions: an order whose answer is lost may stand all the same. */
function _requestWithRetry<T>(
  request: Observable<T>,
  count = MAX_RETRIES,
  delay = RETRY_DELAY_MS,
): Observable<T> {
  return request.pipe(retry({ count, delay: () => timer(delay) }));
}

/** The requests to exchanges, which answer each in a way of its own. */
export const Requests = { _request, _requestWithRetry } as const;

const isGiven = ({ value }: Pair) => value !== undefined && value !== null;

const buildParamsBody = (pairs: readonly Pair[]): string =>
  pairs
    .filter(isGiven)
    .map(({ key, value }) => `${key}=${value}`)
    .join('&');

const buildUrl = (url: string, pairs: readonly Pair[]): string => {
  const query = buildParamsBody(pairs);
  return query ? `${url}?${query}` : url;
};

const buildJsonBody = (pairs: readonly Pair[]): string =>
  JSON.stringify(Object.fromEntries(pairs.filter(isGiven).map(({ key, value }) => [key, value])));

/** Pairs without a value are left out, and values stand as they are: exchanges sign them so. */
export const RequestUtils = { buildUrl, buildParamsBody, buildJsonBody, randomInt } as const;
