import { Alert } from 'react-native';
import I18nWrapper from '../messages/I18nWrapper';
import { navigationRef } from '../navigation/navigationRef';
import { AppRouterName } from '../navigation/routeNames';

/**
 * Shows a dialog that says that the sign-in has expired. Only its two buttons close it. Uses a
 * system alert, because the dialog can appear at any time and must lie above native modals.
 */
export function askToSignInAgain(onSignIn: () => void): void {
  const { strings } = I18nWrapper;
  Alert.alert(
    strings('grid_dialog_title'),
    strings('account_expired_relogin_content'),
    [
      { text: strings('trade_pool_cancel'), style: 'cancel' },
      {
        text: strings('sign_in_button'),
        onPress: () => {
          onSignIn();
          if (navigationRef.isReady()) navigationRef.navigate(AppRouterName.SignIn);
        },
      },
    ],
    { cancelable: false },
  );
}
