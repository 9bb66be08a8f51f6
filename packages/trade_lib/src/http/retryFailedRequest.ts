import axios, { type InternalAxiosRequestConfig, isAxiosError } from 'axios';
import { getTradeDependencyInstance } from '../registry/DataRetriver';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** True for a request that is sent for the second time. */
    __isRetryRequest?: boolean;
  }
}

const placesOrder = /\/(create|create_order|copy_bot|order\/|orders\/[^/]+\/)$/;
/**
 * The paths of requests that move funds, and are therefore never repeated. Stopping a bot is one of
 * them, because it may sell the bot's coins, and so is changing a bot's portfolio, which trades.
 */
const movesFunds =
  /transfer|withdraw|convert|isolate_margin|\/deposit\/|\/order\/(take_profit|recover|cancel|cancel_all)$|\/(cancel|update_portfolio)\/$/;

function splitUrl(url: string): { host?: string; path: string } {
  const [, host, path = ''] = /^\w+:\/\/([^/?#]+)([^?#]*)/.exec(url) ?? [];
  return { host: host?.toLowerCase(), path };
}

/**
 * Whether a request may be repeated after an HTTP 500. The server may have executed it, and a
 * repetition must not buy or pay twice. What servers other than the operator's do with a second
 * POST is unknown, so they never get one.
 */
function mayBeSentTwice(config: InternalAxiosRequestConfig): boolean {
  if (config.method?.toUpperCase() !== 'POST') return true;
  const { host, path } = splitUrl(axios.getUri(config));
  const isOperatorHost = getTradeDependencyInstance()
    .getServiceHosts()
    .some((address) => splitUrl(address).host === host);
  return isOperatorHost && !placesOrder.test(path) && !movesFunds.test(path);
}

/** Repeats requests once after an HTTP 500, if that is safe. */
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
