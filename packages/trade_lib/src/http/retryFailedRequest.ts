import axios, { type InternalAxiosRequestConfig, isAxiosError } from 'axios';
import { uselessRetries } from './uselessRetries';

declare module 'axios' {
  interface AxiosRequestConfig {
    /**
     * Marks a request that isn't a GET, but is as harmless: it only reads, or a second one changes
     * nothing more and gets the same answer. Without this mark, a request is sent only once: a
     * repetition could buy or pay twice.
     */
    mayBeSentTwice?: true;
    /** True for a request that is sent for the second time. */
    __isRetryRequest?: true;
  }
}

const mayBeRepeated = ({ method, mayBeSentTwice }: InternalAxiosRequestConfig): boolean =>
  mayBeSentTwice ?? method?.toUpperCase() === 'GET';

/**
 * Repeats harmless requests once after an HTTP 500: the server may have executed them nevertheless.
 * While the same address goes on failing, it does so at most once a minute. The whole app shares one
 * axios client, so this also covers account requests and uploads.
 */
export function retryFailedRequest(): void {
  axios.interceptors.response.use(undefined, (error: unknown) => {
    if (isAxiosError(error) && error.response?.status === 500 && error.config) {
      const { config } = error;
      const [address] = axios.getUri(config).split('?');
      const name = `${config.method} ${address}`;
      if (config.__isRetryRequest) uselessRetries.add(name);
      else if (mayBeRepeated(config) && !uselessRetries.has(name)) {
        // Send the body unchanged: the first attempt has already converted it to text.
        return axios.request({
          ...config,
          __isRetryRequest: true,
          transformRequest: (sent) => sent,
        });
      }
    }
    return Promise.reject(error);
  });
}
