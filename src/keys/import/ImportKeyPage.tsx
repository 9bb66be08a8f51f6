/*
 * Shows the page for importing a new key of the exchange named in the route. `KeyEntryView` does
 * the work on the forms and the import; this page adds the texts, a consent checkbox and the
 * contact view. The checkbox's state stays here and reaches the import through `mayUpload`.
 */
import { toast, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import {
  coloursOf,
  Text,
  type ThemeData,
  useColours,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Image, Pressable, StyleSheet } from 'react-native';
import checkOff from '../../images/keys/check_off.png';
import checkOn from '../../images/keys/check_on.png';
import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import type { AppRouterName } from '../../navigation/routeNames';
import { ContactView } from '../form/ContactView';
import { KeyEntryView } from './KeyEntryView';

interface ImportKeyParams {
  exchange: string;
  /** The page to return to after the import; the tabs when absent. */
  fromPage: AppRouterName;
}

export const ImportKeyPage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const { brand } = useColours();
  const { exchange = '', fromPage } = useRouteParams<ImportKeyParams>();
  const [hasConsent, setConsent] = useState(true);

  // Answers from the checkbox's current state, and explains a refusal in a toast so that the
  // submit button doesn't seem dead.
  const mayUpload = () => {
    if (!hasConsent) toast(str('portfolio_import_uncheck_warning'));
    return hasConsent;
  };

  // `key` creates the view anew when the exchange changes. The forms read the exchange only for
  // their initial state, so without it they would keep the fields and input of the former
  // exchange. The tutorial's message id contains the exchange id.
  return (
    <KeyEntryView
      key={exchange}
      exchange={exchange}
      fromPage={fromPage}
      howTo={str('import_api.tutorial_title', { exchange: ExchangeDisplay.display(exchange) })}
      tutorial={str(`tutorial_create_api_key_${exchange}`)}
      submitText={str('import_api.btn_import')}
      mayUpload={mayUpload}
    >
      <Pressable
        style={styles.consent}
        role="checkbox"
        aria-checked={hasConsent}
        onPress={() => setConsent(!hasConsent)}
      >
        <Image
          source={hasConsent ? checkOn : checkOff}
          style={styles.check}
          tintColor={hasConsent ? brand : undefined}
        />
        <Text style={styles.consentText}>{str('import_grid_key_tips')}</Text>
      </Pressable>
      <ContactView />
    </KeyEntryView>
  );
};

export default ImportKeyPage;

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    consent: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
    check: { width: 20, height: 20 },
    consentText: {
      flex: 1,
      marginLeft: 10,
      fontSize: 13,
      lineHeight: 18,
      color: coloursOf(theme).textSoft,
    },
  });
