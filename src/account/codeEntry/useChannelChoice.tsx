import { VerifyCodeType } from '@kestrelvane/asset_lib';
import { CheckItemSheet, StackBottomSheetType, useAppSheet } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { Keyboard } from 'react-native';
import { Constants } from '../../device/Constants';
import emailIcon from '../../images/ic_email.png';
import phoneIcon from '../../images/ic_phone.png';
import { AccountCode } from '../accountRules';

const { sms, email, voice } = VerifyCodeType;

/**
 * Whether a phone call can bring the code instead of an SMS. Offered in countries where SMS often
 * get lost.
 */
const canBeCalled = (account = '') =>
  ['460', '461'].includes(Constants.mcc) ||
  account.startsWith(AccountCode.CODE_86) ||
  account.startsWith(AccountCode.CODE_886);

/**
 * Height of the sheet that offers SMS and phone call: 60 % of the screen, but on small screens
 * enough for both choices.
 */
const SHEET_HEIGHT = Math.max(Constants.screenHeight * 0.6, 440);

/**
 * Returns a function that calls `send` with the way to send a code: by e-mail, SMS or phone call.
 * It asks the user only where a phone call is possible.
 */
export function useChannelChoice(verifyType: 'sms_code' | 'email_code', account?: string) {
  const str = useStr();
  const sheet = useAppSheet();

  return (send: (channel: VerifyCodeType) => void) => {
    if (verifyType === 'email_code') return send(email);
    if (!canBeCalled(account)) return send(sms);
    Keyboard.dismiss();
    sheet.present(
      StackBottomSheetType.custom,
      <CheckItemSheet
        title={str('title_can_not_receive_code')}
        content={str('content_can_not_receive_code')}
        itemList={[
          { id: sms, title: str('verify_code_sms'), icon: emailIcon },
          { id: voice, title: str('verify_code_call'), icon: phoneIcon },
        ]}
        onCheck={({ id }) => {
          sheet.dismissAll();
          send(id === voice ? voice : sms);
        }}
        onClose={() => sheet.dismissAll()}
      />,
      [SHEET_HEIGHT],
    );
  };
}
