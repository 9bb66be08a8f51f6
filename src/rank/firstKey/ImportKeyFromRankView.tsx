/*
 * Leads the user through three steps to a first API key, then hands over the bot that they chose
 * beforehand. The key comes from the form or from a scanned QR code; both fill `info` and end in
 * `run`, which starts the import. `useKeyImport` is given `copy.prepare` for new keys, which
 * adapts the bot and stores a last step, and a `leave` callback, which lets `copy.finish` schedule
 * that step and opens the bot page. The link to the exchange's app is shared by the button of step
 * two and the help sheet.
 */
import { FormScrollView, PButton, PButtonType, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { Report } from '../../device/Report';
import outsideIcon from '../../images/icon/ic_share.png';
import { KeyInputView } from '../../keys/form/KeyInputView';
import type { KeyFormInfo } from '../../keys/form/keyFormInfo';
import { onQRCodeScanResult } from '../../keys/form/scannedKey';
import { useApiKeyPropsParse } from '../../keys/form/useApiKeyPropsParse';
import { useKeyImport } from '../../keys/import/useKeyImport';
import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import { BINANCE_APP, BINANCE_APP_IN_STORE } from '../../messages/addresses';
import { AppSheetSnap, useAppSheet } from '../../navigation/AppSheet';
import { openBotPage } from '../../navigation/openBotPage';
import { AppRouterName } from '../../navigation/routeNames';
import { useSignChecker } from '../../navigation/useSignChecker';
import clip from '../../video/api_binance.mp4';
import { VideoPreview } from '../../video/VideoPreview';
import { DropDownButton } from '../../widgets/DropDownButton';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import { isRankEntry, type RankEntry } from '../rankRecords';
import { HowGetApi } from './HowGetApi';
import { LinkText } from './LinkText';
import { type AppLinks, openStore } from './openStore';
import { useCopyWithNewKey } from './useCopyWithNewKey';

interface ImportKeyFromRankParams {
  /**
   * The page falls back to Binance when the route doesn't name an exchange.
   */
  exchange: string;
  /** The bot to copy once the key is imported. */
  whaleLatest: RankEntry;
}

/**
 * `openStore` tries the first address and turns to the second, the store page for this platform,
 * when the app can't be opened. The order of the two therefore matters.
 */
const appLinks: AppLinks = [
  BINANCE_APP,
  Constants.isAndroid ? BINANCE_APP_IN_STORE.android : BINANCE_APP_IN_STORE.ios,
];

/** Import of the first API key, for users who want to copy a bot and have no key yet. */
export const ImportKeyFromRankView = () => {
  const str = useStr();
  const theme = useTheme();
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // The type argument is not checked at run time, so a route can still lack these values. Hence
  // the default for `exchange` and the `isRankEntry` test before the bot is used.
  const { exchange = ExchangeID.BINANCE, whaleLatest } = useRouteParams<ImportKeyFromRankParams>();
  // Kept in the page and not in the form, because the scanner writes it and the Next button
  // submits it.
  const [info, setInfo] = useApiKeyPropsParse(exchange);
  // If the route has no valid entry, the hook gets undefined: `prepare` then stores no step and
  // `finish` does nothing, while the key can still be imported.
  const copy = useCopyWithNewKey(isRankEntry(whaleLatest) ? whaleLatest : undefined);
  // `copy.finish` runs only what `copy.prepare` has stored. If `prepare` hasn't stored a step by
  // the time of `leave`, the bot page opens without a copied bot or a message.
  const { run, renderProgress } = useKeyImport({
    exchange,
    onNewKey: copy.prepare,
    report: Report.bot_rank_import_key_result,
    leave: () => {
      // Only schedules the last step, after 100 ms, so the request to open the bot page on the
      // next line still goes out before the bot or a message is passed on.
      copy.finish();
      openBotPage(navigation);
    },
  });
  useSignChecker();

  const scan = () =>
    navigation.navigate(AppRouterName.QRScanner, {
      // Passed as a route parameter, so that the scanner can hand its text back to this page. The
      // callback keeps the `exchange` from the render in which the scan was started.
      onResult: (text: string) =>
        onQRCodeScanResult(
          exchange,
          text,
          (scanned: KeyFormInfo) => {
            // Shows the scanned key in the form, where the user can correct it and press Next if
            // the import fails.
            setInfo(scanned);
            // Gets the scanned key directly: `info` still has its old value here, as the new state
            // arrives only with the next render.
            run([scanned]);
          },
          () => {},
        ),
    });
  const openExchangeApp = () => {
    // Reported first, since opening the other app may send this one to the background.
    Report.open_exchange_app(exchange);
    // The promise can be dropped because `openStore` catches failures of the app's link itself and
    // then goes on to the store page.
    void openStore(appLinks);
  };

  return (
    <View style={styles.page}>
      <FormScrollView style={styles.page} contentContainerStyle={styles.content}>
        <VideoPreview
          title={str('video_how_get_binance_api')}
          style={styles.video}
          onPress={() => navigation.navigate(AppRouterName.Video, { source: clip })}
        />
        <View style={styles.stepRow}>
          <Text style={styles.step}>{str('import_key_step_one')}</Text>
        </View>
        <DropDownButton
          iconView={<IconCoinMarket type="market" target={exchange} size={24} />}
          title={ExchangeDisplay.display(exchange)}
          style={styles.exchange}
          onPress={() => navigation.navigate(AppRouterName.ImportKeyChooseEx)}
        />
        <Text style={styles.note}>{str('only_binance_supported_copy2')}</Text>
        <View style={styles.stepRow}>
          <Text style={styles.step}>{str('import_key_step_two')}</Text>
          <LinkText
            text={str('help')}
            onPress={() =>
              sheet.present(<HowGetApi exchange={exchange} link={appLinks} />, {
                snapPoints: [AppSheetSnap.large],
              })
            }
          />
        </View>
        <Pressable style={styles.app} role="button" onPress={openExchangeApp}>
          <Text style={styles.appText}>{str('to_binance_api')}</Text>
          <Image source={outsideIcon} style={styles.appIcon} tintColor={styles.appText.color} />
        </Pressable>
        <View style={styles.stepRow}>
          <Text style={styles.step}>{str('import_key_step_three')}</Text>
          <LinkText text={str('import_api.btn_scan_qr')} onPress={scan} />
        </View>
        <KeyInputView
          theme={theme}
          exchange={exchange}
          apiKeyInfo={info}
          changeApiKeyInfo={setInfo}
        />
      </FormScrollView>
      <View style={styles.footer}>
        <PButton
          block
          type={PButtonType.primary}
          text={str('button_next')}
          onPress={() => run([info])}
        />
      </View>
      {renderProgress()}
    </View>
  );
};

export default ImportKeyFromRankView;

/**
 * The page reads `appText.color` from these styles to tint the icon beside that text, so the
 * colour must stay in `appText`. `footer` belongs to a view outside the scroll view, which keeps
 * the Next button in sight; its bottom padding adds 12 to the safe area of the phone.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1 },
    content: { paddingHorizontal: 16, paddingTop: 12, paddingBottom: 24 },
    video: { marginHorizontal: 0 },
    step: {
      flexShrink: 1,
      fontSize: 15,
      lineHeight: 20,
      fontWeight: Constants.bold,
      color: colours.text,
    },
    stepRow: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
      marginTop: 16,
      marginBottom: 6,
      minHeight: 28,
    },
    exchange: {
      height: 44,
      paddingHorizontal: 12,
      borderRadius: 8,
      backgroundColor: colours.field,
    },
    note: { marginTop: 8, fontSize: 12, lineHeight: 16, color: colours.textSoft },
    app: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 12,
      borderRadius: 8,
      backgroundColor: colours.brandTint,
    },
    appText: { fontSize: 14, lineHeight: 20, fontWeight: Constants.bold, color: colours.brand },
    appIcon: { width: 14, height: 14, marginLeft: 6 },
    footer: {
      paddingHorizontal: 16,
      paddingTop: 8,
      paddingBottom: Constants.safeBottom + 12,
      backgroundColor: colours.page,
    },
  });
};
