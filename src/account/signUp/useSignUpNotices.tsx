import { StackBottomSheetType, useAppSheet } from '@kestrelvane/quilmo_trade_ui';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { Keyboard } from 'react-native';
import { AppRouterName } from '../../navigation/routeNames';
import { SignUpConfirmSheet } from './SignUpConfirmSheet';
import { NOTICE_SHEET_HEIGHT, StateSheetView } from './StateSheetView';
import { useCallerCountry } from './useCallerCountry';

/**
 * Blocks signing up from mainland China, as the law requires. Returns a function that shows the
 * notice for a rejected e-mail provider.
 */
export function useSignUpNotices(): { showMailNotice: () => void } {
  const str = useStr();
  const { field, brand } = useColours();
  const navigation = useNavigation();
  const sheet = useAppSheet();
  const country = useCallerCountry();

  const showSignUpBlocked = useEffectEvent(() => {
    Keyboard.dismiss();
    sheet.present(
      StackBottomSheetType.custom,
      <SignUpConfirmSheet
        title={str('warning')}
        str={str}
        onConfirm={() => {
          sheet.dismissAll();
          // Closes the sign-up page and all pages above it: the pages for codes and password may be
          // open already when the service answers with the country.
          navigation.dispatch(({ routes }) =>
            StackActions.pop(
              routes.length - routes.findIndex(({ name }) => name === AppRouterName.SignUp),
            ),
          );
        }}
      />,
      [NOTICE_SHEET_HEIGHT],
    );
  });
  useEffect(() => {
    if (country === 'CN') showSignUpBlocked();
  }, [country]);

  return {
    showMailNotice: () =>
      sheet.present(
        StackBottomSheetType.custom,
        <StateSheetView
          title={str('warning')}
          message={str('account_email_check_error')}
          buttonText={str('trade_enter')}
          buttonStyle={{ backgroundColor: field }}
          titleStyle={{ color: brand }}
        />,
        [NOTICE_SHEET_HEIGHT],
      ),
  };
}
