import {
  forgetPress,
  PButton,
  PButtonType,
  useOnce,
  useRouteParams,
} from '@kestrelvane/quilmo_trade_ui';
import { Text, useColours, useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { methodSuccess } from '../device/nativeHelpers';
import { KVScannerView } from '../device/nativeViews';

interface QRScannerParams {
  /** Called with the text of the code, which isn't checked yet. */
  onResult: (text: string) => void;
  /**
   * The id of the native part's call. Set when native code has opened the scanner and waits for the
   * text.
   */
  nativeCallId: string;
}

export const QRScannerView = () => {
  const str = useStr();
  const { brand } = useColours();
  const navigation = useNavigation();
  const { onResult, nativeCallId } = useRouteParams<QRScannerParams>();
  const [failure, setFailure] = useState<'refused' | 'absent'>();
  const [tries, setTries] = useState(0);

  const returnText = useOnce((text: string) => {
    // What follows is no longer what the button decided that has opened the scanner.
    forgetPress();
    if (nativeCallId) methodSuccess(nativeCallId, text);
    onResult?.(text);
    navigation.goBack();
  });

  return (
    <View style={styles.page}>
      <KVScannerView
        key={tries}
        style={StyleSheet.absoluteFill}
        onReadCode={({ nativeEvent }) => returnText(nativeEvent.data)}
        onFailure={({ nativeEvent }) => setFailure(nativeEvent.reason)}
      />
      {failure ? (
        <>
          <Text style={styles.text}>{str(`qr_scanner_camera_${failure}`)}</Text>
          <PButton
            type={PButtonType.primary}
            text={str('ImagePickerOptions_permissionDenied_reTryTitle')}
            onPress={() => {
              setFailure(undefined);
              setTries(tries + 1);
            }}
          />
        </>
      ) : (
        <View style={[styles.frame, { borderColor: brand }]} />
      )}
    </View>
  );
};

export default QRScannerView;

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 24,
    paddingHorizontal: 32,
    backgroundColor: '#000000',
  },
  text: { fontSize: 15, lineHeight: 21, textAlign: 'center', color: '#FFFFFF' },
  frame: { width: 240, height: 240, borderWidth: 3, borderRadius: 16, pointerEvents: 'none' },
});
