/*
 * Validates a nickname, sends it and tells the user how it went. One submission runs at a time,
 * and `isSubmitting` lets the dialog show that. Success and failure both pass through
 * `endSubmission`, and a failure also reloads the account.
 */
import { shieldResult } from '@kestrelvane/quilmo_trade_ui';
import { isRecord } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { showToast } from '../../device/nativeHelpers';
import { AccountManager } from '../AccountManager';
import { failureDetail } from '../accountErrorTips';

const NAME_TAKEN = -1008;
const NAME_REFUSED = -1020;

/** Sends a new nickname. `onChanged` is called once the app shows it. */
export function useNicknameChange(onChanged: () => void) {
  const str = useStr();
  const [isSubmitting, setSubmitting] = useState(false);

  const endSubmission = () => {
    setSubmitting(false);
    shieldResult();
  };

  const showFailure = (failure: unknown) => {
    // A failure that is no record has neither code nor message, and so ends in the general text
    // below.
    const { code, message }: Record<string, unknown> = isRecord(failure) ? failure : {};
    if (code === NAME_TAKEN) return showToast(str('change_nickname_already_existed'));
    if (code === NAME_REFUSED) return showToast(str('change_nickname_invalid'));
    const detail = failureDetail(failure, String(message ?? ''));
    // A detail 'timeout' gives '<general text>: timeout'; an empty detail is filtered out, so no
    // colon is left dangling.
    showToast([str('change_nickname_failed'), detail].filter(Boolean).join(': '));
  };

  const changeNickName = (text: string) => {
    if (isSubmitting) return;
    Keyboard.dismiss();
    // '  Ada ' is sent as 'Ada', and a text of spaces alone counts as empty and sends nothing.
    const nickname = text.trim();
    if (!nickname) return showToast(str('change_name_input_hint'));

    setSubmitting(true);
    AccountManager.shared.updateNickname(nickname).subscribe({
      next: () => {
        // Called only on success, so a refused name leaves the dialog open with the text still
        // there to correct.
        onChanged();
        endSubmission();
        showToast(str('account_nickname_change_success'));
      },
      error: (failure: unknown) => {
        endSubmission();
        showFailure(failure);
        // If only the answer was lost, the name has changed: fetch the current one.
        AccountManager.shared.refreshInfo();
      },
    });
  };

  return { isSubmitting, changeNickName };
}
