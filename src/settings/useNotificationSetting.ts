import { getAsUser, isFlag, isRecordWith, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useRef, useState } from 'react';
import { getHostConfig } from '../device/HostConfigManager';
import { LocalStorage } from '../device/LocalStorage';
import { NOTIFICATION_SETTING_KEY } from '../device/storageKeys';
import { usePageActive } from '../navigation/usePageActive';

/** The push messages that the user wants, as the push service knows them. */
export interface NotificationSetting {
  bot_report: boolean;
  /** Messages about sharp moves of a coin that the user watches or owns. */
  price_change: boolean;
}

const ALL_ENABLED: NotificationSetting = { price_change: true, bot_report: true };

const isSetting = isRecordWith<NotificationSetting>({ bot_report: isFlag, price_change: isFlag });

/**
 * Returns the notification setting: at first the saved one, then the push service's. The service is
 * asked again whenever the page becomes active or `refreshStamp` changes. While the page saves a
 * change (`isSaving`), no response is used, since it could still contain the old value.
 */
export function useNotificationSetting(refreshStamp = 0, isSaving = false) {
  const active = usePageActive();
  const isAnswered = useRef(false);
  const [notificationSetting, setNotificationSetting] = useState<NotificationSetting>();

  useEffect(() => {
    const subscription = LocalStorage.getObject(NOTIFICATION_SETTING_KEY, ALL_ENABLED).subscribe(
      (saved) => {
        if (!isAnswered.current) setNotificationSetting(isSetting(saved) ? saved : ALL_ENABLED);
      },
    );
    return () => subscription.unsubscribe();
  }, []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new stamp fetches again
  useEffect(() => {
    if (!active || isSaving) return;
    const address = `${getHostConfig().pushHost}/notification_setting/all/`;
    const subscription = requestWithRetry(() => getAsUser<unknown>(address)).subscribe((answer) => {
      const setting = isSetting(answer) ? answer : undefined;
      isAnswered.current = true;
      setNotificationSetting(setting);
      LocalStorage.setObject(NOTIFICATION_SETTING_KEY, setting);
    });
    return () => subscription.unsubscribe();
  }, [active, refreshStamp, isSaving]);

  return { notificationSetting, setNotificationSetting };
}
