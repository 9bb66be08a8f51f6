/*
 * Shows a switch for each kind of notification and saves a change as soon as it is made. A tap
 * changes the shown setting first, then posts it, and turns the switch back if the request fails.
 * `useNotificationSetting` owns the setting and is told of pulls to refresh and of running saves.
 */
import { ProgressHUD, PullToRefresh, shieldToggle, toast } from '@kestrelvane/quilmo_trade_ui';
import { postAsUser } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { finalize } from 'rxjs';
import { useCloseOnSignOut } from '../account/useCloseOnSignOut';
import { Constants } from '../device/Constants';
import { getHostConfig } from '../device/HostConfigManager';
import { SettingSwitchView } from '../widgets/SettingSwitchView';
import { type NotificationSetting, useNotificationSetting } from './useNotificationSetting';

/**
 * `key` is both the field read from the setting and the field name sent to the server. `as const`
 * keeps the keys as literal types, so they can index the setting.
 */
const rows = [
  { key: 'bot_report', title: 'alert_trade_bot', content: 'alert_trade_bot_msg' },
  { key: 'price_change', title: 'alert_up_down', content: 'alert_up_down_msg' },
] as const;

export const NotificationSettingPage = () => {
  const str = useStr();
  const [refreshStamp, setRefreshStamp] = useState(0);
  // A count and not a flag, because saves can overlap: it goes 0, 1, 2, 1, 0, and the hook sees a
  // running save until the last one ends.
  const [savesRunning, setSavesRunning] = useState(0);
  const { notificationSetting, setNotificationSetting } = useNotificationSetting(
    refreshStamp,
    savesRunning > 0,
  );
  useCloseOnSignOut();

  const save = (key: keyof NotificationSetting, value: boolean) => {
    // The updater works on the latest setting, so a change to the other switch in the meantime is
    // kept. A setting that is absent stays absent.
    const showSwitch = (isOn: boolean) =>
      setNotificationSetting((setting) => setting && { ...setting, [key]: isOn });
    showSwitch(value);
    setSavesRunning((count) => count + 1);
    ProgressHUD.show();
    const address = `${getHostConfig().pushHost}/notification_setting/set/`;
    // The body holds only the changed field and its target value, not a toggle, so a repeated
    // request asks for the same result.
    postAsUser(address, { [key]: value }, { mayBeSentTwice: true })
      .pipe(
        finalize(() => {
          // `finalize` runs after success and failure alike, so each save lowers the count that it
          // raised.
          ProgressHUD.dismiss();
          shieldToggle();
          // Fetches the setting again, also after a failure: if only the response was lost, it has
          // changed.
          setSavesRunning((count) => count - 1);
        }),
      )
      .subscribe({
        next: () => toast(str('account_nickname_change_success')),
        error: () => {
          showSwitch(!value);
          toast(str('network_error'));
        },
      });
  };

  return (
    <ScrollView
      contentContainerStyle={{ paddingBottom: Constants.bottomOffset }}
      refreshControl={<PullToRefresh onRefresh={() => setRefreshStamp(Date.now())} />}
    >
      {notificationSetting &&
        rows.map(({ key, title, content }) => (
          <SettingSwitchView
            key={key}
            title={str(title)}
            content={str(content)}
            value={notificationSetting[key]}
            onValueChange={(value) => save(key, value)}
          />
        ))}
    </ScrollView>
  );
};

export default NotificationSettingPage;
