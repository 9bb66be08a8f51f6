/*
 * Lets the user give a key another name. The form starts with the present display name, and
 * confirming it sends the trimmed name through `renameKey`, with a time limit and a progress
 * display. The sheet closes only after a success; after a failure it stays open with the typed
 * name, so that the user can try again.
 */
import {
  CustomInput,
  moveFocusInto,
  PButton,
  PButtonType,
  SheetTitle,
  toast,
  useOneAtATime,
  withProgress,
} from '@kestrelvane/quilmo_trade_ui';
import { isAnswerLost } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useColours, useStr, useStyle } from '@kestrelvane/ui_base';
import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { useAppSheet } from '../../navigation/AppSheet';
import type { KeyInfo } from '../../store/AppStoreState';
import { useAccountInfo } from '../../store/accountSlice';
import { renameKey, toDisplayName } from '../keyInfoList';
import { withTimeout } from '../withTimeout';

/**
 * Limits what can be typed. The name is trimmed afterwards, which can only make it shorter.
 */
const MAX_NAME_LENGTH = 15;

export const ApiKeyRenameActionSheetView = ({ keyInfo }: { keyInfo: KeyInfo }) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { edge } = useColours();
  const sheet = useAppSheet();
  const { userId = '' } = useAccountInfo();
  const formerName = toDisplayName(keyInfo);
  // `formerName` is only the initial value. If `keyInfo` changes while the form is open, the title
  // follows but the typed text is kept.
  const [name, setName] = useState(formerName);
  const guard = useOneAtATime();
  const content = useRef<View>(null);
  // This content replaces that of a sheet which is open already, with the button that has the focus.
  useLayoutEffect(() => (content.current ? moveFocusInto(content.current) : undefined), []);

  const rename = () => {
    const alias = name.trim();
    // A name made of spaces is empty after trimming: it brings up the hint, sends nothing and
    // leaves the sheet open. " main " is sent as "main".
    if (!alias) return toast(str('tip_input_alias'));
    // A function and not a running request, so that nothing is sent before `guard` and
    // `withProgress` have had their turn.
    const request = () => withTimeout(() => renameKey(userId, keyInfo.key_id, alias));
    // `guard` comes from `useOneAtATime` and encloses the progress display as well as the request,
    // so both count as one action when the button is pressed again.
    guard(() => withProgress(request)).subscribe({
      next: () => {
        toast(str('order_name_change_success'));
        sheet.dismiss();
      },
      // After a lost answer, the name may have changed.
      error: (failure) =>
        toast(
          str(isAnswerLost(failure) ? 'network_error_retry_later' : 'order_name_change_failed'),
        ),
    });
  };

  return (
    <View ref={content} style={styles.sheet}>
      <SheetTitle title={formerName} />
      <CustomInput
        value={name}
        onTextChanged={setName}
        label={str('tip_input_alias')}
        borderColor={edge}
        inputProps={{ maxLength: MAX_NAME_LENGTH, autoCorrect: false }}
        style={styles.field}
      />
      <View style={styles.buttons}>
        <PButton text={str('button_cancel')} style={styles.button} onPress={sheet.dismiss} />
        <PButton
          type={PButtonType.primary}
          text={str('button_confirm')}
          style={styles.button}
          onPress={rename}
        />
      </View>
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    sheet: {
      flex: 1,
      paddingHorizontal: 24,
      paddingBottom: Constants.bottomOffset,
      backgroundColor: coloursOf(theme).surface,
    },
    field: { marginTop: 16 },
    buttons: { flexDirection: 'row', gap: 16, marginTop: 28 },
    button: { flex: 1 },
  });
