import { FormScrollView, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import type { BoundAccount } from '../../store/AppStoreState';
import { useAccountInfo } from '../../store/accountSlice';
import { EmailUnBindPage } from './EmailUnBindPage';
import { PhoneUnBindPage } from './PhoneUnBindPage';

/** Params of the reset page. Without them, the page uses the account of the signed-in user. */
interface GoogleAuthResetParams {
  type: BoundAccount['account_type'];
  account: string;
}

/** Reset page for users who have lost their authenticator and can't enter its code. */
export const GoogleAuthReset = () => {
  const params = useRouteParams<GoogleAuthResetParams>();
  const own = useAccountInfo().accounts?.[0];
  const type = params.type ?? own?.account_type ?? 'phone_number';
  const account = params.type ? params.account : own?.account;
  return (
    <FormScrollView contentContainerStyle={styles.page}>
      {type === 'email' ? (
        <EmailUnBindPage account={account} />
      ) : (
        <PhoneUnBindPage account={account} />
      )}
    </FormScrollView>
  );
};

const styles = StyleSheet.create({
  page: { paddingTop: 16, paddingHorizontal: 24, paddingBottom: Constants.bottomOffset },
});

export default GoogleAuthReset;
