/*
 * Shows a phone prefix, as plain text when it is fixed or else as a button that opens a bottom
 * sheet of prefixes. The component keeps no copy of the prefix: a choice leaves through `onChange`
 * and is shown once the parent passes it back as `prefix`.
 */
import { StackBottomSheetType, useAppSheet } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import type { PhonePrefix } from './accountKinds';
import { DownTriangle } from './DownTriangle';
import { PhonePrefixChoose } from './PhonePrefixChoose';
import { SELECT_SHEET_HEIGHT } from './SheetSelectView';

interface PhonePrefixViewProps {
  prefix: PhonePrefix;
  /** Called when the user chooses another prefix. Without this callback, the prefix is fixed. */
  onChange?: (prefix: PhonePrefix) => void;
}

export const PhonePrefixView = ({ prefix, onChange }: PhonePrefixViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();

  // This early return must stay below the hooks: React needs the same hooks in each render, even
  // if `onChange` comes or goes.
  if (!onChange) return <Text style={[styles.text, styles.fixed]}>{prefix}</Text>;

  const choose = () => {
    Keyboard.dismiss();
    sheet.present(
      StackBottomSheetType.custom,
      <PhonePrefixChoose
        defaultValue={prefix}
        onValueChanged={(chosen) => {
          // Choosing a row does not close the sheet by itself, so it is closed here, before the
          // parent hears of the choice.
          sheet.dismissAll();
          onChange(chosen);
        }}
      />,
      [SELECT_SHEET_HEIGHT],
    );
  };

  return (
    <Pressable
      style={styles.button}
      role="button"
      aria-label={`${str('phone_prefix_choose_title')}: ${prefix}`}
      onPress={choose}
    >
      <Text style={styles.text}>{prefix}</Text>
      <DownTriangle color={styles.text.color} />
      <View style={styles.divider} />
    </Pressable>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    button: { flexDirection: 'row', alignItems: 'center', height: '100%', paddingLeft: 15 },
    text: { fontSize: 15, color: colours.text },
    fixed: { paddingLeft: 15 },
    divider: {
      width: 1,
      height: 20,
      marginLeft: 12,
      backgroundColor: colours.edge,
    },
  });
};
