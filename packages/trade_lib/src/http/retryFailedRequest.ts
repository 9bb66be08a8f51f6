import axios, { type InternalAxiosRequestConfig, isAxiosError } from 'axios';
import { getTradeDependencyInstance } from '../registry/DataRetriver';

declare module 'axios' {
  interface AxiosRequestConfig {
    /** Set on a request that is sent for the second time. */
    __isRetryRequest?: boolean;
  }
}

const placesOrder = /\/(create|create_order|copy_bot|order\/|orders\/[^/]+\/)$/;
/** A bot that stops may sell all it has, and one that gets other coins trades for them. */
const movesFunds =
  /transfer|withdraw|convert|isolate_margin|\/deposit\/|\/order\/(take_profit|recover|cancel|cancel_all)$|\/(cancel|update_portfolio)\/$/;

function splitUrl(url: string): { host?: string; path: string } {
  const [, host, path = ''] = /^\w+:\/\/([^/?#]+)([^?#]*)/.exec(url) ?? [];
  return { host: host?.toLowerCase(), path };
}

/**
 * After an HTTP 500 the request may have done its work all the same. Sending it again must not buy
 * or pay twice, and what a foreign server does with a second POST is not known.
 */
function mayBeSentTwice(config: InternalAxiosRequestConfig): boolean {
  if (config.method?.toUpperCase() !== 'POST') return true;
  const { host, path } = splitUrl(axios.getUri(config));
  const isOperatorHost = getTradeDependencyInstance()
    .getServiceHosts()
    .some((address) => splitUrl(address).host === host);
  return isOperatorHost && !placesOrder.test(path) && !movesFunds.test(path);
}

/** Sends a request again, once, when the server broke down over it. */
export function retryFailedRequest(): void {
  axios.interceptors.response.use(undefined, (error: unknown) => {
    if (isAxiosError(error) && error.response?.status === 500 && error.config) {
      const { config } = error;
      if (!config.__isRetryRequest && mayBeSentTwice(config)) {
        // The body has been made ready for sending already.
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
