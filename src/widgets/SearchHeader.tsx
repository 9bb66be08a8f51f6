import { Text, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import type { Ref } from 'react';
import {
  Image,
  Keyboard,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import searchIcon from '../images/ic_search.png';
import { ClearButtonTextInput, type ClearButtonTextInputHandle } from './ClearButtonTextInput';

interface SearchHeaderProps {
  ref?: Ref<ClearButtonTextInputHandle>;
  onSearchChanged: (text: string) => void;
  /** Left out, cancelling leaves the screen. */
  onCancel?: () => void;
  searchHint?: string;
  style?: StyleProp<ViewStyle>;
}

export const SearchHeader = ({
  ref,
  onSearchChanged,
  onCancel,
  searchHint,
  style,
}: SearchHeaderProps) => {
  const str = useStr();
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const navigation = useNavigation();

  const cancel = () => {
    Keyboard.dismiss();
    if (onCancel) onCancel();
    else navigation.goBack();
  };

  return (
    <View style={[styles.row, style]}>
      <View style={styles.box}>
        <Image source={searchIcon} style={styles.icon} tintColor={theme.colorText} />
        <ClearButtonTextInput
          ref={ref}
          placeholder={searchHint}
          placeholderTextColor={theme.colorText}
          accessibilityLabel={searchHint}
          selectionColor={theme.quilmo}
          onChangeText={onSearchChanged}
          style={styles.field}
        />
      </View>
      <Pressable style={styles.cancel} accessibilityRole="button" onPress={cancel}>
        <Text style={styles.cancelText}>{str('button_cancel')}</Text>
      </Pressable>
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    row: { flexDirection: 'row', height: 40, marginTop: 15, paddingLeft: 16 },
    box: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 12,
      borderRadius: 20,
      backgroundColor: theme.isDark ? '#1A1C1F' : '#F8F9FB',
    },
    icon: { width: 20, height: 20, marginRight: 8 },
    field: { height: 40, fontSize: 14, color: theme.colorTextAccent },
    cancel: { justifyContent: 'center', paddingHorizontal: 16 },
    cancelText: { fontSize: 14, color: theme.colorTextAccent },
  });
