/*
 * Builds icon addresses from the host that the runtime reports at each call.
 */
import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';

const iconHost = () => getTradeDependencyInstance().getRunTimeHost().iconHost;

const convertToUriName = (name: string) => name.toLowerCase().replace(/[.+ /?%#=[\]\\]/g, '_');

/** The URLs of the icons of coins and exchanges. */
export const IconManager = {
  convertToUriName,
  // Only capitals count: `BTC.SWAP` becomes `btc`, but `btc.swap` becomes `btc_swap`.
  getCoinIconUri: (coin: string) =>
    `${iconHost()}/coin/${convertToUriName(coin.replace(/\.SWAP$/, ''))}_3x.png`,
  getMarketIconUri: (exchange: string) =>
    `${iconHost()}/exchange/${convertToUriName(exchange)}_3x.png`,
};
