/*
 * Draws a row with a picture, a name and an account, based on the account data in the store.
 * `isInitialized` holds back the texts and the tap until that data is ready, so a signed-in user
 * isn't shown the sign-in prompt first. After that, `accounts` decides between the profile and the
 * sign-in variant.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import defaultAvatar from '../images/ic_account_default.png';
import { AppRouterName } from '../navigation/routeNames';
import { displayNickname, useAccountInfo } from '../store/accountSlice';
import { RoundImageView } from './RoundImageView';

/**
 * The top of the account page: shows the signed-in user. A tap opens their profile, or the sign-in
 * page when nobody is signed in.
 */
export const AccountHeader = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // `ParamListBase` accepts any route name, so the compiler doesn't check that the target page
  // exists.
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const account = useAccountInfo();
  const { isInitialized, accounts, avatar } = account;

  // An avatar is used only together with `accounts`; without them, or with an empty avatar, the
  // bundled picture appears. An empty `accounts` array still counts as signed in and leaves the
  // account line blank.
  return (
    <Pressable
      style={styles.header}
      role="button"
      disabled={!isInitialized}
      onPress={() => navigation.navigate(accounts ? AppRouterName.MyProfile : AppRouterName.SignIn)}
    >
      <RoundImageView
        size={60}
        source={
          accounts && avatar ? { url: avatar, defaultSource: 'ic_avatar_default' } : defaultAvatar
        }
      />
      {isInitialized && (
        <View style={styles.texts}>
          <Text style={styles.name} numberOfLines={1}>
            {accounts ? displayNickname(account, str) : str('account_sign_in_up')}
          </Text>
          {accounts && (
            <Text style={styles.account} numberOfLines={1}>
              {accounts[0]?.account ?? ''}
            </Text>
          )}
        </View>
      )}
    </Pressable>
  );
};

/**
 * The top margin keeps the row below the status bar. Its height of 70 has room for the picture of
 * 60 and for both text lines, 36 + 17 = 53. `flex: 1` limits the texts to the remaining width, so
 * long names are cut to one line.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    header: {
      marginTop: Constants.statusBarHeight,
      height: 70,
      paddingHorizontal: 16,
      flexDirection: 'row',
      alignItems: 'center',
    },
    texts: { flex: 1, marginLeft: 16 },
    name: {
      fontSize: 26,
      lineHeight: 36,
      fontWeight: Constants.bold_600,
      color: colours.text,
    },
    account: { fontSize: 12, lineHeight: 17, color: colours.textFaint },
  });
};
