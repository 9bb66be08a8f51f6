/*
 * Shows a scrolling menu below the account header, where a press on a row opens a route of the
 * navigator or, for the update check, a native module. Two conditions shape the list: the user id
 * from the store adds the notification and profile rows, and `Constants.canCheckUpdate` adds the
 * update row. The remaining rows are there for signed-out users too.
 */
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { NativeModules, ScrollView, StyleSheet } from 'react-native';
import { Constants } from '../device/Constants';
import notificationIcon from '../images/ic_setting_notification.png';
import aboutIcon from '../images/icon/ic_about.png';
import accountIcon from '../images/icon/ic_account.png';
import contactIcon from '../images/icon/ic_contact_us.png';
import helpIcon from '../images/icon/ic_help.png';
import settingIcon from '../images/icon/ic_setting.png';
import updateIcon from '../images/icon/ic_update.png';
import { AppRouterName } from '../navigation/routeNames';
import { useAccountInfo } from '../store/accountSlice';
import { SettingItemView } from '../widgets/SettingItemView';
import { AccountHeader } from './AccountHeader';

export const AccountPage = () => {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // An undefined or empty id counts as signed out, so the two personal rows are left out.
  const { userId } = useAccountInfo();
  // Works in two steps: the call during rendering only builds the handler, and the press
  // navigates. Navigating directly here would leave the page while it renders. The help row, for
  // example, passes `{ url }` as the params of the web route.
  const open = (route: string, params?: object) => () => navigation.navigate(route, params);

  return (
    <ScrollView style={styles.page} showsVerticalScrollIndicator={false}>
      <AccountHeader />
      {userId ? (
        <>
          <SettingItemView
            icon={notificationIcon}
            title={str('setting_my_notification')}
            onPress={open(AppRouterName.MyAlert)}
          />
          <SettingItemView
            icon={accountIcon}
            title={str('my_profile_page_title')}
            onPress={open(AppRouterName.MyProfile)}
          />
        </>
      ) : null}
      <SettingItemView
        icon={settingIcon}
        title={str('setting_settings')}
        onPress={open(AppRouterName.Settings)}
      />
      <SettingItemView
        icon={contactIcon}
        title={str('account_contact_us')}
        onPress={open(AppRouterName.Contact)}
      />
      <SettingItemView
        icon={helpIcon}
        title={str('account_help_center')}
        onPress={open(AppRouterName.Web, { url: str('account_help_center_url') })}
      />
      {Constants.canCheckUpdate && (
        <SettingItemView
          icon={updateIcon}
          title={str('account_check_version')}
          onPress={() => NativeModules.KVMeModule.open('group_check_update')}
        />
      )}
      <SettingItemView
        icon={aboutIcon}
        title={str('account_about')}
        onPress={open(AppRouterName.About)}
      />
    </ScrollView>
  );
};

/**
 * Lets the scroll view fill the height that its parent offers, so longer content scrolls inside
 * it.
 */
const styles = StyleSheet.create({ page: { flex: 1 } });

export default AccountPage;
