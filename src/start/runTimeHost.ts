/*
 * Builds the object of addresses and device parameters that the trade library gets through
 * DataProviderConfigure. The addresses have two sources: the ticker socket and the order address
 * come from buildSettings, the others from getHostConfig. Nothing is cached here, so each call
 * reads the current values again.
 */
import type { CommonParam, RunTimeHost } from '@kestrelvane/trade_lib';
import { buildSettings } from '../device/buildSettings';
import { Constants } from '../device/Constants';
import { getHostConfig } from '../device/HostConfigManager';

const getCommonParam = (): CommonParam => ({
  device_id: Constants.deviceId,
  app_ver: Constants.version,
  os: Constants.os,
  os_api: Constants.os_api,
  tz_name: Constants.tzName,
  tz_offset: Constants.tzOffset,
  sys_lang: Constants.appLang,
  sys_region: Constants.appCountry,
  brand: Constants.brand,
  model: Constants.model,
});

/** Returns the services' addresses by the names that the trade library uses. */
export function getRunTimeHost(): RunTimeHost {
  // Takes out the version, which isn't an address. The others are assigned one by one because some
  // names differ: tradeServiceHost becomes TRADE_HOST, for instance.
  const { version: _, ...hosts } = getHostConfig();
  return {
    commonParam: getCommonParam(),
    tickerHost: hosts.tickerHost,
    tickerSocket: buildSettings.tickerSocket,
    TRADE_HOST: hosts.tradeServiceHost,
    TRADE_RPC_HOST: hosts.tradeRPCHost,
    TRADE_ORDERS: buildSettings.tradeOrders,
    webSocketHost: hosts.webSocketHost,
    accountWebSocketHost: hosts.accountWebSocketHost,
    CONFIG_HOST: hosts.configHost,
    publicApiHost: hosts.publicApiHost,
    futureApiHost: hosts.futureApiHost,
    manageApiHost: hosts.manageApiHost,
    walletApiHost: hosts.walletApiHost,
    quilmoSpotApiHost: hosts.quilmoSpotApiHost,
    iconHost: hosts.iconHost,
    avatarHost: hosts.avatarHost,
  };
}
