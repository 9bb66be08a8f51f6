import { Constants } from './Constants';
import { type HostConfig, resolveHosts, selectHostTable } from './hostConfig';
import { nativeConstants } from './nativeConstants';

const SERVER_CHECK_INTERVAL_MS = 30 * 60 * 1000;

/**
 * Holds the addresses of the operator's services. The table that they come from is chosen once,
 * when the app starts.
 */
export class HostConfigManager {
  static readonly shared = new HostConfigManager();

  lastLoadTime = 0;
  readonly configJson = selectHostTable({
    useBetaApi: Constants.useBetaApi,
    nativeTable: nativeConstants.hostConfig,
  });
  config: HostConfig = resolveHosts(this.configJson, Constants.locale);

  /** Reads the addresses from the table again. Not needed today, because the locale never changes. */
  refreshConfig(): void {
    this.config = resolveHosts(this.configJson, Constants.locale);
  }

  /**
   * Would fetch a newer table of addresses, but no service offers one yet: only records the time of
   * the attempt. Nothing calls this function.
   */
  loadHostConfigFromServer(): void {
    const now = Date.now();
    if (Constants.useBetaApi || now - this.lastLoadTime < SERVER_CHECK_INTERVAL_MS) return;
    this.lastLoadTime = now;
  }
}

export const getHostConfig = (): HostConfig => HostConfigManager.shared.config;
