import axios, { type InternalAxiosRequestConfig, isAxiosError } from 'axios';
import { getTradeDependencyInstance } from '../registry/DataRetriver';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Set on a request that is sent for the second time. */
    __isRetryRequest?: boolean;
  }
}

const placesOrder = /\/(create|create_order|copy_bot|order\/|orders\/[^/]+\/)$/;
/** Includes stopping a bot, which may sell its coins, and changing its portfolio, which trades. */
const movesFunds =
  /transfer|withdraw|convert|isolate_margin|\/deposit\/|\/order\/(take_profit|recover|cancel|cancel_all)$|\/(cancel|update_portfolio)\/$/;

function splitUrl(url: string): { host?: string; path: string } {
  const [, host, path = ''] = /^\w+:\/\/([^/?#]+)([^?#]*)/.exec(url) ?? [];
  return { host: host?.toLowerCase(), path };
}

/**
 * After an HTTP 500 the server may still have executed the request. Repeating it must not buy or
 * pay twice. What servers other than the operator's do with a second POST is unknown.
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
        // The body is serialized already.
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
