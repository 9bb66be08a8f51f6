import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { useAccountInfo } from '../store/accountSlice';

/** Closes a page of the signed-in user when they sign out, and returns to the tabs. */
export function useCloseOnSignOut(): void {
  const navigation = useNavigation();
  const { isInitialized, userId } = useAccountInfo();
  const isSignedOut = isInitialized && !userId;

  useEffect(() => {
    if (isSignedOut && navigation.canGoBack()) navigation.dispatch(StackActions.popToTop());
  }, [isSignedOut, navigation]);
}
