/*
 * Keeps two records in local storage: one is written only when none exists yet, the other whenever
 * the running version differs from the stored one. The two reads are independent of each other,
 * and both use the version and time taken before they begin.
 */
import { isRecord } from '@kestrelvane/trade_lib';
import { Constants } from '../device/Constants';
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';

/** Stores when the app was installed, and when it was last updated. */
export function recordInstallation(): void {
  const { version } = Constants;
  const timestamp = Date.now();

  const installKey = LocalStorageKey.KEY_APP_FIRST_INSTALL_INFO;
  LocalStorage.getObject(installKey).subscribe((stored) => {
    if (!stored) LocalStorage.setObject(installKey, { version, timestamp });
  });

  const versionKey = LocalStorageKey.KEY_APP_VERSION_INFO;
  LocalStorage.getObject(versionKey).subscribe((stored) => {
    // On the first start nothing is stored, so lastVersion is undefined. That differs from the
    // current version, and the record is written then too.
    const lastVersion = isRecord(stored) ? stored.version : undefined;
    if (lastVersion !== version) {
      LocalStorage.setObject(versionKey, { lastVersion, version, timestamp });
    }
  });
}
