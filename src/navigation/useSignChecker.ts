import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { useAccountInfo } from '../store/accountSlice';
import { AppRouterName } from './routeNames';

/** Puts the sign-in screen in the place of one that needs a user. */
export const useSignChecker = (): void => {
  const navigation = useNavigation();
  const { isInitialized, userId } = useAccountInfo();
  const mustSignIn = isInitialized && !userId;

  useEffect(() => {
    if (mustSignIn) navigation.dispatch(StackActions.replace(AppRouterName.SignIn));
  }, [mustSignIn, navigation]);
};
