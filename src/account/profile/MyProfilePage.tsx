/*
 * Lists the signed-in user's accounts and settings. Most rows are components that load and change
 * their own data; this page reads the account record only to decide which rows to show. It also
 * opens the pages for the password and the API keys, and it closes when the user signs out.
 */
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import { AppRouterName } from '../../navigation/routeNames';
import { useTradeEnable } from '../../navigation/TradeEnableProvider';
import type { BoundAccount } from '../../store/AppStoreState';
import { useAccountInfo } from '../../store/accountSlice';
import { SettingItemView } from '../../widgets/SettingItemView';
import { AvatarItem } from '../avatar/AvatarItem';
import { OtpItem } from '../twoFactor/OtpItem';
import { useCloseOnSignOut } from '../useCloseOnSignOut';
import { KvbItem } from './KvbItem';
import { NicknameItem } from './NicknameItem';
import { SignOutItem } from './SignOutItem';

/**
 * A user may have several accounts of one type: of two e-mail addresses, the later in the list is
 * shown. Without a match the result is undefined, and the page leaves out the row.
 */
const lastOfType = (accounts: BoundAccount[], type: BoundAccount['account_type']) =>
  accounts.findLast(({ account_type }) => account_type === type)?.account;

export const MyProfilePage = () => {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const canTrade = useTradeEnable();
  // May be undefined, and that differs from an empty list: `[]` is truthy, so the nickname row
  // appears for it, though not while `accounts` is missing.
  const { accounts } = useAccountInfo();
  const phone = lastOfType(accounts ?? [], 'phone_number');
  const mail = lastOfType(accounts ?? [], 'email');
  // Returns a handler instead of navigating, so that calling `open(...)` during a render does
  // nothing until the row is pressed.
  const open = (route: string) => () => navigation.navigate(route);
  // `SignOutItem` only signs out and does not navigate, so the page depends on this hook to close.
  useCloseOnSignOut();

  return (
    <ScrollView contentContainerStyle={{ paddingBottom: Constants.bottomOffset }}>
      {phone ? (
        <SettingItemView
          title={str('account_type_phone')}
          rightText={phone}
          showRightIcon={false}
        />
      ) : null}
      {mail ? (
        <SettingItemView title={str('account_type_email')} rightText={mail} showRightIcon={false} />
      ) : null}
      <AvatarItem />
      {accounts && <NicknameItem />}
      <KvbItem />
      <OtpItem />
      <SettingItemView
        title={str('account_change_password')}
        onPress={open(AppRouterName.ResetPassword)}
      />
      {canTrade && (
        <SettingItemView
          title={str('api_key_manager')}
          onPress={open(AppRouterName.ApiKeyManager)}
        />
      )}
      <SignOutItem style={styles.signOut} />
    </ScrollView>
  );
};

const styles = StyleSheet.create({ signOut: { marginTop: 32 } });

export default MyProfilePage;
