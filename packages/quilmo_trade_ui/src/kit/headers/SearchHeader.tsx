/*
 * Lays out a search box, with a lens and a text field, next to a cancel button. The query isn't
 * kept here: the default field holds its own text and passes each input to `onSearchChanged`.
 * Cancelling hides the keyboard first, then runs `onCancel` or goes back one screen.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import type { ComponentType, Ref } from 'react';
import {
  Image,
  Keyboard,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import lens from '../../resource/images/icon_search.png';
import {
  ClearButtonTextInput,
  type ClearButtonTextInputHandle,
  type ClearButtonTextInputProps,
} from '../inputs/ClearButtonTextInput';
import { PText } from '../text/PText';

export interface SearchHeaderProps {
  /**
   * Goes to the field, not to the header, so a replacement `Field` has to fill it for `clear`,
   * `blur` and `setText` to work.
   */
  ref?: Ref<ClearButtonTextInputHandle>;
  onSearchChanged: (text: string) => void;
  /** Called when the cancel button is pressed. By default a press leaves the screen. */
  onCancel?: () => void;
  /**
   * Also the field's accessible name, which remains when typed text hides the placeholder.
   */
  searchHint?: string;
  /**
   * True by default. With the default `Field`, false also empties the field on mount, without a
   * call to `onSearchChanged`.
   */
  autoFocus?: boolean;
  style?: StyleProp<ViewStyle>;
  /** The style of the box around the text field. */
  searchBgStyle?: StyleProp<ViewStyle>;
  /** A text field to use in place of the kit's `ClearButtonTextInput`. */
  Field?: ComponentType<ClearButtonTextInputProps>;
}

export const SearchHeader = ({
  ref,
  onSearchChanged,
  onCancel,
  searchHint,
  autoFocus = true,
  style,
  searchBgStyle,
  Field = ClearButtonTextInput,
}: SearchHeaderProps) => {
  const theme = useTheme();
  const str = useStr();
  // Needed even when `onCancel` is given, so the header has to be rendered inside navigation.
  const navigation = useNavigation();

  const cancel = () => {
    Keyboard.dismiss();
    // A given `onCancel` replaces going back: to leave the screen as well, the caller has to
    // navigate itself.
    if (onCancel) {
      onCancel();
    } else {
      navigation.goBack();
    }
  };

  return (
    <View style={[styles.row, style]}>
      <View style={[styles.box, { backgroundColor: theme.c_F8F9FB_2 }, searchBgStyle]}>
        <Image source={lens} style={[styles.lens, { tintColor: theme.c_AEB2BD_5C6068 }]} />
        <Field
          ref={ref}
          autoFocus={autoFocus}
          onChangeText={onSearchChanged}
          placeholder={searchHint}
          aria-label={searchHint}
          placeholderTextColor={theme.c_AEB2BD_5C6068}
          selectionColor={theme.quilmo}
          style={[styles.field, { color: theme.colorTextAccent }]}
        />
      </View>
      <Pressable
        role="button"
        onPress={cancel}
        hitSlop={{ top: 2, bottom: 2 }}
        style={styles.cancel}
      >
        <PText style={[styles.cancelText, { color: theme.colorTextAccent }]}>
          {str('button_cancel')}
        </PText>
      </Pressable>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 40, paddingLeft: 15 },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    height: 40,
    paddingHorizontal: 12,
    borderRadius: 20,
  },
  lens: { width: 20, height: 20, marginRight: 8 },
  field: { height: 40, fontSize: 15 },
  cancel: { height: '100%', justifyContent: 'center', paddingHorizontal: 15 },
  cancelText: { fontSize: 15 },
});
