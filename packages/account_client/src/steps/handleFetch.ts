import { isObject } from '@kestrelvane/trade_lib';
import axios, { type AxiosRequestConfig, type AxiosResponse, isAxiosError } from 'axios';
import type { AccountStep, FinishedStep } from '../AccountStep';
import { accountError, FailureCode, unexpectedResponse } from '../failures';
import { KVAccountConfig } from '../KVAccountConfig';

/** A response of the account service. Code 0 is success. */
export interface ServiceAnswer<Result> {
  code: number;
  message?: string;
  data?: AccountStep | FinishedStep<Result>;
}

/** Whether the HTTP client may repeat a request after an HTTP 500. */
export type FetchOptions = Pick<AxiosRequestConfig, 'mayBeSentTwice'>;

const messageOf = (failure: unknown) =>
  failure instanceof Error ? failure.message : String(failure);

/**
 * Whether a request timed out. axios uses the same error code for time-outs and aborted requests:
 * only the message differs.
 */
const isTimeout = (failure: unknown) =>
  isAxiosError(failure) && !failure.response && failure.message.startsWith('timeout of ');

/** Repeats a request after a time-out. This is safe: the service recognises repeated requests. */
async function post<Body>(
  url: string,
  body: object,
  options: FetchOptions,
): Promise<AxiosResponse<Body>> {
  const headers = { 'Content-Type': 'application/json' };
  const send = () => axios.post<Body>(url, body, { ...options, headers });
  try {
    return await send();
  } catch (failure) {
    if (!isTimeout(failure)) throw failure;
    KVAccountConfig.log(`timeout try again: ${url}`);
    return send();
  }
}

/** The response body of a failed request. Throws when there is none that the caller can use. */
function readFailure<Body>(failure: unknown): Body {
  if (isTimeout(failure)) throw accountError(FailureCode.timedOut, messageOf(failure));
  if (!isAxiosError<Body>(failure) || !failure.response) {
    throw unexpectedResponse(messageOf(failure));
  }

  const { status, statusText, data } = failure.response;
  if (status === 403) throw accountError(FailureCode.tooManyRequests, 'too many requests');
  if (status < 403 && data) return data;
  throw accountError(
    FailureCode.transport,
    `status:${status} statusText:${statusText} message:${failure.message}`,
  );
}

export async function handleFetch<Result>(
  url: string,
  body: object,
  options: FetchOptions = {},
): Promise<ServiceAnswer<Result>> {
  const answer = await post<ServiceAnswer<Result> | string>(url, body, options).then(
    ({ data }) => data,
    (failure) => readFailure<ServiceAnswer<Result> | string>(failure),
  );
  if (isObject(answer)) return answer;
  throw unexpectedResponse(String(answer));
}
