/*
 * Shows the input fields of one key form: key, secret and, if the form object has one, a third
 * field. It keeps no input itself. An edit is cleaned for the exchange and passed to
 * `changeApiKeyInfo` in a new object, and the text changes only when the owner passes that object
 * back as `apiKeyInfo`.
 */
import { CustomInput } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStr } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { cleanInput, EditType, getExtraTitle, type KeyFormInfo } from './keyFormInfo';

/**
 * Links the field types to the properties of `KeyFormInfo`. `as const` keeps the names as literal
 * types, so that they can index the form and be passed to `cleanInput`.
 */
const fieldOf = {
  [EditType.editKey]: 'key',
  [EditType.editSecret]: 'secret',
  [EditType.editExtra]: 'extra',
} as const;

interface KeyInputViewProps {
  apiKeyInfo: KeyFormInfo;
  changeApiKeyInfo: (info: KeyFormInfo) => void;
  theme: ThemeData;
  exchange: string;
  style?: StyleProp<ViewStyle>;
  /** The colour of the borders around the fields, despite the name. */
  colorText?: string;
}

export const KeyInputView = ({
  apiKeyInfo,
  changeApiKeyInfo,
  theme,
  exchange,
  style,
  colorText,
}: KeyInputViewProps) => {
  const str = useStr();
  const { edge, page } = coloursOf(theme);
  // Changes only the labels of the first two fields; the values still go to `key` and `secret`.
  const isClientId = exchange === ExchangeID.PROBIT;

  const field = (type: EditType, title: string) => {
    const name = fieldOf[type];
    // A scanned code without a secret leaves `secret` undefined. The empty string keeps the input
    // controlled in that case, too.
    const value = apiKeyInfo[name] ?? '';
    const edit = (input: string) =>
      changeApiKeyInfo({ ...apiKeyInfo, [name]: cleanInput(exchange, name, input) });
    return (
      <CustomInput
        value={value}
        label={str(title)}
        labelStyle={{ backgroundColor: page }}
        borderColor={colorText ?? edge}
        // The fields are controlled, so that characters removed by `cleanInput` vanish from them,
        // too.
        inputProps={{
          value,
          onChangeText: edit,
          autoCapitalize: 'none',
          autoComplete: 'off',
          autoCorrect: false,
          spellCheck: false,
        }}
      />
    );
  };

  return (
    <View style={[styles.fields, style]}>
      {field(
        EditType.editKey,
        isClientId ? 'import_api.api_import_client_key' : 'import_api.key_title',
      )}
      {field(
        EditType.editSecret,
        isClientId ? 'import_api.api_import_client_secret' : 'import_api.secret_title',
      )}
      {apiKeyInfo.extra !== undefined && field(EditType.editExtra, getExtraTitle(exchange))}
    </View>
  );
};

const styles = StyleSheet.create({ fields: { gap: 18 } });
