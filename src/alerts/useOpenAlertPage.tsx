import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useAppSheet } from '../navigation/AppSheet';
import { BottomSheetView } from '../navigation/BottomSheetView';
import { AppRouterName } from '../navigation/routeNames';
import { useAccountInfo } from '../store/accountSlice';

type AlertPage = typeof AppRouterName.AddAlert | typeof AppRouterName.MyAlert;

/**
 * Returns a function that opens a page of price alerts. Alerts belong to an account, so a guest is
 * asked to sign in instead.
 */
export function useOpenAlertPage(): (page: AlertPage, params?: object) => void {
  const str = useStr();
  const sheet = useAppSheet();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { userId } = useAccountInfo();

  return (page, params) => {
    if (userId) return navigation.navigate(page, params);
    sheet.present(
      <BottomSheetView
        title={str('waring')}
        content={str('alert_tip_need_sign_in')}
        cancelButtonText={str('button_cancel')}
        okButtonText={str('sign_in_button')}
        onOk={() => navigation.navigate(AppRouterName.SignIn)}
      />,
    );
  };
}
