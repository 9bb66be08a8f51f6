/*
 * Gives a settings list its entry for the authenticator, with the current state at the right. The
 * state is read in a component of its own, so the row can be pressed while the state is still
 * loading.
 */
import { Text, useColours, useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { ActivityIndicator, Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import checkIcon from '../../images/ic_check_circle.png';
import { AppRouterName } from '../../navigation/routeNames';
import { OtpState } from '../../store/AppStoreState';
import { SettingItemView } from '../../widgets/SettingItemView';
import { useOtpState } from './useOtpState';

/**
 * The row that opens the authenticator page. Shows a check mark when signing in needs the
 * authenticator, otherwise a warning badge.
 */
export const OtpItem = ({ icon }: { icon?: ImageSourcePropType }) => {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <SettingItemView
      icon={icon}
      title={str('google_authenticator')}
      rightView={<OtpStateView />}
      onPress={() => navigation.navigate(AppRouterName.GoogleAuth)}
    />
  );
};

/**
 * Has three outcomes: a spinner, a check mark or a badge.
 */
const OtpStateView = () => {
  const { brand, warning } = useColours();
  const otpState = useOtpState();
  // Must come before the comparison below: an unknown state is not BOUND either and would briefly
  // show the warning badge.
  if (!otpState) return <ActivityIndicator size="small" color={brand} />;
  if (otpState === OtpState.BOUND) return <Image source={checkIcon} style={styles.check} />;
  // The 1 is fixed and counts nothing; it marks the row as needing attention.
  return (
    <View style={[styles.badge, { backgroundColor: warning }]}>
      <Text style={styles.count}>1</Text>
    </View>
  );
};

/**
 * A radius of 9 is half of the badge's 18, which makes it a circle. The digit's line height equals
 * the badge's height to keep it centred.
 */
const styles = StyleSheet.create({
  check: { width: 20, height: 20 },
  badge: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
  },
  count: { fontSize: 12, lineHeight: 18, fontWeight: Constants.bold, color: '#FFFFFF' },
});
