import { CustomInput } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStr } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { EditType, getExtraTitle, type KeyFormInfo } from './keyFormInfo';

const fieldOf = {
  [EditType.editKey]: 'key',
  [EditType.editSecret]: 'secret',
  [EditType.editExtra]: 'extra',
} as const;

/** Whatever else a copied key brings along, blanks and line ends above all, is no part of it. */
const FOREIGN_SIGNS = /[^A-Za-z0-9_+,\-./=:]/g;

const freeKeys: readonly string[] = [ExchangeID.BITOPRO, ExchangeID.LBANK];
const freeExtras: readonly string[] = [
  ExchangeID.KUCOIN,
  ExchangeID.OKEX,
  ExchangeID.BITOPRO,
  ExchangeID.FTX,
  ExchangeID.FOBLGATE,
];

function cleanText(exchange: string, type: EditType, text: string): string {
  const free = type === EditType.editExtra ? freeExtras : freeKeys;
  return free.includes(exchange) ? text : text.replace(FOREIGN_SIGNS, '');
}

interface KeyInputViewProps {
  apiKeyInfo: KeyFormInfo | undefined;
  changeApiKeyInfo: (info: KeyFormInfo) => void;
  theme: ThemeData;
  exchange: string;
  style?: StyleProp<ViewStyle>;
  /** Of the frames around the fields. */
  colorText?: string;
}

/** The fields of one key, as its exchange names them. */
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
  const isClient = exchange === ExchangeID.PROBIT;

  const field = (type: EditType, title: string) => {
    const name = fieldOf[type];
    const value = apiKeyInfo?.[name] ?? '';
    const edit = (typed: string) =>
      changeApiKeyInfo({ ...apiKeyInfo, [name]: cleanText(exchange, type, typed) });
    return (
      <CustomInput
        value={value}
        label={str(title)}
        labelStyle={{ backgroundColor: page }}
        borderColor={colorText ?? edge}
        // What is left out of a pasted text must not show either, so the field has no text of its own.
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
        isClient ? 'import_api.api_import_client_key' : 'import_api.key_title',
      )}
      {field(
        EditType.editSecret,
        isClient ? 'import_api.api_import_client_secret' : 'import_api.secret_title',
      )}
      {apiKeyInfo?.extra !== undefined && field(EditType.editExtra, getExtraTitle(exchange))}
    </View>
  );
};

const styles = StyleSheet.create({ fields: { gap: 18 } });
