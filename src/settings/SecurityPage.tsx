/*
 * Lists the two-factor item and a row that leads to the `ResetPassword` route. The page keeps no
 * state, and it gives `OtpItem` nothing but an icon, so what that item shows and does is decided
 * there.
 */
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { ScrollView } from 'react-native';
import { OtpItem } from '../account/twoFactor/OtpItem';
import passwordIcon from '../images/ic_change_password.png';
import authenticatorIcon from '../images/ic_google_auth.png';
import { AppRouterName } from '../navigation/routeNames';
import { SettingItemView } from '../widgets/SettingItemView';

/** No button of the app opens this page, only a notification. */
export const SecurityPage = () => {
  const str = useStr();
  // `ParamListBase` accepts any route name, so the compiler does not check the target; the names
  // in `AppRouterName` take that role.
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <ScrollView>
      <OtpItem icon={authenticatorIcon} />
      <SettingItemView
        icon={passwordIcon}
        title={str('account_change_password')}
        onPress={() => navigation.navigate(AppRouterName.ResetPassword)}
      />
    </ScrollView>
  );
};

export default SecurityPage;
