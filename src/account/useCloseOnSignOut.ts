import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { useAccountInfo } from '../store/accountSlice';

/** For pages about the signed-in user: once nobody is, they make way for the tabs. */
export function useCloseOnSignOut(): void {
  const navigation = useNavigation();
  const { isInitialized, userId } = useAccountInfo();
  const isSignedOut = isInitialized && !userId;

  useEffect(() => {
    if (isSignedOut && navigation.canGoBack()) navigation.dispatch(StackActions.popToTop());
  }, [isSignedOut, navigation]);
}
