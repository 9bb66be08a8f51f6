/*
 * Chooses between two views by the shared authenticator state, so the page switches by itself when
 * that state changes, for example after binding.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { ScrollView, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import { OtpState } from '../../store/AppStoreState';
import { useCloseOnSignOut } from '../useCloseOnSignOut';
import { DangerPage } from './DangerPage';
import { SafePage } from './SafePage';
import { useOtpState } from './useOtpState';

/** Shows whether signing in needs the authenticator, and leads to the pages that change this. */
export const GoogleAuthPage = () => {
  const otpState = useOtpState();
  useCloseOnSignOut();
  // No state means that it isn't known yet. Showing DangerPage already would warn users who do
  // have an authenticator.
  if (!otpState) return <LoadingView />;
  return (
    <ScrollView contentContainerStyle={styles.page}>
      {otpState === OtpState.BOUND ? <SafePage /> : <DangerPage />}
    </ScrollView>
  );
};

/**
 * Holds no colours, so it can be created once, without the theme.
 */
const styles = StyleSheet.create({
  page: { paddingTop: 24, paddingHorizontal: 24, paddingBottom: Constants.bottomOffset },
});

export default GoogleAuthPage;
