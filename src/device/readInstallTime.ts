import { isNumber, isRecordWith } from '@kestrelvane/trade_lib';
import { firstValueFrom } from 'rxjs';
import { LocalStorage } from './LocalStorage';
import { LocalStorageKey } from './storageKeys';

const isInstallRecord = isRecordWith<{ timestamp: number }>({ timestamp: isNumber });

/** When the app was installed, in milliseconds since 1970; undefined if that isn't known. */
export async function readInstallTime(): Promise<number | undefined> {
  const record = await firstValueFrom(
    LocalStorage.getObject(LocalStorageKey.KEY_APP_FIRST_INSTALL_INFO),
  );
  return isInstallRecord(record) ? record.timestamp : undefined;
}
