/*
 * Builds the header of the alerts page, with its title and a button that leads to the notification
 * settings. It returns a function and not the finished options, so the page can pass its own
 * navigation when it applies them.
 */
import { useStr } from '@kestrelvane/ui_base';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { useCallback } from 'react';
import settingsIcon from '../../images/icon/ic_setting.png';
import { HeaderRight } from '../../navigation/HeaderRight';
import { AppRouterName } from '../../navigation/routeNames';

export const useMyAlertPageOptions = () => {
  const str = useStr();
  // The function stays the same until `str` changes. The page's effect depends on it and would
  // otherwise set the options again after each render.
  return useCallback(
    ({
      navigation,
    }: {
      navigation: NavigationProp<ParamListBase>;
    }): NativeStackNavigationOptions => ({
      title: str('my_alerts'),
      headerRight: () => (
        <HeaderRight
          icon={settingsIcon}
          label={str('me.settings.function_notification')}
          onPress={() => navigation.navigate(AppRouterName.NotificationSetting)}
        />
      ),
    }),
    [str],
  );
};
