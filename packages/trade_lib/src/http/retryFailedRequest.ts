import axios, { type InternalAxiosRequestConfig, isAxiosError } from 'axios';
import { getTradeDependencyInstance } from '../registry/DataRetriver';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** True for a request that is sent for the second time. */
    __isRetryRequest?: boolean;
  }
}

/** Paths of requests that place orders or move funds. A repetition could buy or pay twice. */
const pathsSentOnce = [
  /\/create$/,
  /\/create_order$/,
  /\/copy_bot$/,
  /\/order\/$/,
  // Creates a bot: "/orders/grid_v3/".
  /\/orders\/[^/]+\/$/,
  // Stopping a bot may sell its coins.
  /\/cancel\/$/,
  /\/order\/cancel$/,
  /\/order\/cancel_all$/,
  /\/order\/recover$/,
  /\/order\/take_profit$/,
  // Changes the coins of a basket, which trades.
  /\/update_portfolio\/$/,
  /\/deposit\//,
  /convert/,
  /isolate_margin/,
  /transfer/,
  /withdraw/,
];

function splitUrl(url: string): { host?: string; path: string } {
  const [, host, path = ''] = /^\w+:\/\/([^/?#]+)([^?#]*)/.exec(url) ?? [];
  return { host: host?.toLowerCase(), path };
}

/**
 * Whether a request may be repeated after an HTTP 500, although the server may have executed it.
 * What servers other than the operator's do with a second POST is unknown, so they never get one.
 */
function mayBeSentTwice(config: InternalAxiosRequestConfig): boolean {
  if (config.method?.toUpperCase() !== 'POST') return true;
  const { host, path } = splitUrl(axios.getUri(config));
  const isOperatorHost = getTradeDependencyInstance()
    .getServiceHosts()
    .some((address) => splitUrl(address).host === host);
  return isOperatorHost && !pathsSentOnce.some((pattern) => pattern.test(path));
}

/**
 * Repeats requests once after an HTTP 500, if that is safe. The whole app shares one axios client, so
 * this also covers account requests and uploads.
 */
export function retryFailedRequest(): void {
  axios.interceptors.response.use(undefined, (error: unknown) => {
    if (isAxiosError(error) && error.response?.status === 500 && error.config) {
      const { config } = error;
      if (!config.__isRetryRequest && mayBeSentTwice(config)) {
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
