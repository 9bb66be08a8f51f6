import { StackBottomSheetType, useAppSheet } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { useRef } from 'react';
import { Keyboard, Pressable, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import { showToast } from '../../device/nativeHelpers';
import { AccountCode } from '../accountRules';
import { AccountInput, type AccountInputHandle } from '../inputs/AccountInput';
import type { AccountTypeItem, SignType } from '../inputs/accountKinds';
import { DownTriangle } from '../inputs/DownTriangle';
import { SELECT_SHEET_HEIGHT, SheetSelectView } from '../inputs/SheetSelectView';

type Kind = AccountTypeItem['id'];

interface AccountFieldProps {
  kind: Kind;
  onKindChange: (kind: Kind) => void;
  kinds: readonly AccountTypeItem[];
  /** Title of the sheet in which the user chooses between e-mail address and phone number. */
  choiceTitle: string;
  /**
   * Whether a request with this account is running: then the user can't switch between e-mail
   * address and phone number.
   */
  isLocked: boolean;
  onValueChanged: (account: string) => void;
  onSubmit: () => void;
  from?: SignType;
}

/**
 * Input field for an e-mail address or a phone number, below a button that switches between the
 * two.
 */
export const AccountField = ({
  kind,
  onKindChange,
  kinds,
  choiceTitle,
  isLocked,
  onValueChanged,
  onSubmit,
  from,
}: AccountFieldProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const input = useRef<AccountInputHandle>(null);

  const choose = ({ id, disable }: AccountTypeItem) => {
    sheet.dismissAll();
    if (disable) return showToast(str('account_with_phone_number_not_support'));
    onKindChange(id);
    // Clears and focuses the input only after the field has been drawn for the new kind.
    setTimeout(() => {
      input.current?.clear();
      input.current?.focus();
    });
  };

  const showChoice = () => {
    if (isLocked) return;
    Keyboard.dismiss();
    sheet.present(
      StackBottomSheetType.custom,
      <SheetSelectView title={choiceTitle} checkedId={kind} itemList={kinds} onCheck={choose} />,
      [SELECT_SHEET_HEIGHT],
    );
  };

  return (
    <>
      <Pressable style={styles.kind} role="button" onPress={showChoice}>
        <Text style={styles.text}>
          {str(kind === AccountCode.EMAIL ? 'account_type_email' : 'account_type_phone')}
        </Text>
        <DownTriangle color={styles.text.color} />
      </Pressable>
      <AccountInput
        ref={input}
        accountCode={kind}
        from={from}
        onValueChanged={onValueChanged}
        onSubmitEditing={onSubmit}
      />
    </>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    kind: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', height: 44 },
    text: { fontSize: 15, fontWeight: Constants.bold, color: coloursOf(theme).text },
  });
