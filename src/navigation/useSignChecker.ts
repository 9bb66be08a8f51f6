import { StackActions, useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { useAccountInfo } from '../store/accountSlice';
import { AppRouterName } from './routeNames';

/**
 * Replaces the calling screen with the sign-in screen if nobody is signed in. If other screens
 * cover the calling one, it waits until the user returns to it: they may have signed in meanwhile.
 */
export const useSignChecker = (): void => {
  const navigation = useNavigation();
  const { isInitialized, userId } = useAccountInfo();
  const mustSignIn = useIsFocused() && isInitialized && !userId;

  useEffect(() => {
    if (!mustSignIn) return;
    // Without a target, this would replace the page on top. That is `Main` if a page below the
    // calling screen has closed them all at the end of the same sign-in.
    navigation.dispatch(({ key: target }) => ({
      ...StackActions.replace(AppRouterName.SignIn),
      target,
    }));
  }, [mustSignIn, navigation]);
};
