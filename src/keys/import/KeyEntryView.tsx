/*
 * Holds the forms of a key and its sub-accounts and starts their import. Typed input goes from
 * `KeyInputView` into the state of `useApiKeyPropsParse`, and the submit button passes all forms
 * to `run` from `useKeyImport`. A scanned code fills the main form and starts the import at once,
 * without a press of the button. The pages for importing and updating a key supply the texts and
 * the import options.
 */
import {
  FormScrollView,
  HorizontalDivider,
  PButton,
  PButtonType,
} from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import scanIcon from '../../images/keys/ic_scan.png';
import { AppRouterName } from '../../navigation/routeNames';
import { useSignChecker } from '../../navigation/useSignChecker';
import { openOutside } from '../../web/openOutside';
import { KeyInputView } from '../form/KeyInputView';
import { createApiKeyInfo, type KeyFormInfo, subAccountSupported } from '../form/keyFormInfo';
import { StepArea } from '../form/StepArea';
import { onQRCodeScanResult, QRCodeSupported } from '../form/scannedKey';
import { useApiKeyPropsParse } from '../form/useApiKeyPropsParse';
import { SubAccountRow } from './SubAccountRow';
import { type KeyImportOptions, useKeyImport } from './useKeyImport';

interface KeyEntryViewProps extends KeyImportOptions {
  /** Title of the form's first step: how to create a key at the exchange. */
  howTo: string;
  /** The address of a tutorial. Without an address, the tutorial's button is hidden. */
  tutorial: string;
  submitText: string;
  /**
   * Shown below the forms, inside the scrolling area.
   */
  children?: ReactNode;
}

/** The form for a new key of one exchange, filled by hand or from a QR code. */
export const KeyEntryView = ({
  howTo,
  tutorial,
  submitText,
  children,
  ...options
}: KeyEntryViewProps) => {
  // The other options stay together, because `useKeyImport` takes them as one object.
  const { exchange } = options;
  const str = useStr();
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // No encoded key is passed, so the main form begins empty and there are no sub-accounts.
  const [mainInfo, setMainInfo, subInfos, setSubInfos] = useApiKeyPropsParse(exchange);
  const { run, checkForms, renderProgress } = useKeyImport(options);
  useSignChecker();

  // `tutorial` is a translated text, so its beginning shows whether it is an address.
  const hasTutorial = tutorial.startsWith('https');
  const canScan = QRCodeSupported(exchange);

  const importScanned = (scanned: KeyFormInfo) => {
    // No code contains the third field, such as a passphrase: keep what the user has typed there.
    const info = 'extra' in mainInfo ? { ...scanned, extra: mainInfo.extra } : scanned;
    setMainInfo(info);
    // `run` gets the new form directly, because `mainInfo` still holds the former one until the
    // next render. On OKEX, for example, a typed passphrase 'p' and a scanned 'k' and 's' are
    // imported together as key 'k', secret 's' and extra 'p'.
    run([info, ...subInfos]);
  };
  const scan = () =>
    navigation.navigate(AppRouterName.QRScanner, {
      // Nothing is left to do on failure: `onQRCodeScanResult` has already shown a toast, and the
      // forms stay as they are. The callback sees the forms of the render in which the scan was
      // started.
      onResult: (text: string) => onQRCodeScanResult(exchange, text, importScanned, () => {}),
    });

  const addSubAccount = () => {
    // Adds a form only when the existing ones pass the check. Without an exchange,
    // `createApiKeyInfo` returns key and secret only, so a sub-account has no third field.
    if (checkForms([mainInfo, ...subInfos])) setSubInfos([...subInfos, createApiKeyInfo()]);
  };

  // An edited sub-account is found by object identity, which works because `createApiKeyInfo`
  // returns a new object for each form. The footer lies outside the scrolling area, so the submit
  // button stays visible while the user scrolls.
  return (
    <View style={styles.page}>
      <FormScrollView style={styles.page} contentContainerStyle={styles.content}>
        <StepArea
          theme={theme}
          indexNum={1}
          stepTitle={howTo}
          buttonText={hasTutorial ? str('import_api.btn_tutorial') : undefined}
          onClick={() => openOutside(tutorial)}
        />
        <StepArea
          theme={theme}
          indexNum={2}
          stepTitle={str(canScan ? 'import_api.key_title_qr' : 'import_api.key_title')}
          icon={scanIcon}
          buttonText={canScan ? str('import_api.btn_scan_qr') : undefined}
          onClick={scan}
        />
        <HorizontalDivider />
        <KeyInputView
          theme={theme}
          exchange={exchange}
          apiKeyInfo={mainInfo}
          changeApiKeyInfo={setMainInfo}
        />
        {subAccountSupported(exchange) && <SubAccountRow onPress={addSubAccount} />}
        {subInfos.map((info, index) => (
          <KeyInputView
            // biome-ignore lint/suspicious/noArrayIndexKey: sub-accounts are only added at the end
            key={index}
            theme={theme}
            exchange={exchange}
            apiKeyInfo={info}
            changeApiKeyInfo={(changed) =>
              setSubInfos(subInfos.map((former) => (former === info ? changed : former)))
            }
          />
        ))}
        {children}
      </FormScrollView>
      <View style={styles.footer}>
        <PButton
          block
          type={PButtonType.primary}
          text={submitText}
          onPress={() => run([mainInfo, ...subInfos])}
        />
      </View>
      {renderProgress()}
    </View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { flex: 1 },
    content: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24, gap: 16 },
    footer: {
      paddingHorizontal: 16,
      paddingTop: 8,
      paddingBottom: Constants.safeBottom + 12,
      backgroundColor: coloursOf(theme).page,
    },
  });
