import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { captureView } from '../device/captureView';
import { shareNative, showToast } from '../device/nativeHelpers';
import { ProgressLayer } from '../widgets/useProgressLoading';
import { reportShare } from './reportShare';
import { ShareBackdrop } from './ShareBackdrop';
import type { ShareRouteParams } from './ShareRouteParams';
import { targetOfActivity } from './shareTargets';

/** Time for the images on the card to load before the card is captured as a picture. */
const LOADING_DELAY_MS = 2000;

const textOf = (failure: unknown): string =>
  failure instanceof Error ? failure.message : String(failure);

/** Opens the share sheet of iOS for the card. The page closes together with the sheet. */
export const ShareModalIOS = () => {
  const str = useStr();
  const navigation = useNavigation();
  const params = useRouteParams<ShareRouteParams>();
  const card = useRef<View>(null);
  const [isCapturing, setCapturing] = useState(true);

  const close = () => {
    // Leaves the page only if the user hasn't closed it already: otherwise, the page below would
    // close.
    if (navigation.isFocused()) navigation.goBack();
  };

  const share = useEffectEvent(async () => {
    let uri: string;
    try {
      uri = await captureView(card, { format: 'jpg', quality: 1 });
    } catch {
      close();
      showToast(str('toast_share_failed'));
      return;
    } finally {
      setCapturing(false);
    }
    try {
      const { result, type } = await shareNative(uri, '');
      if (result) reportShare(params, targetOfActivity(type));
    } catch (failure) {
      showToast(`${str('toast_share_failed')}:${textOf(failure)}`);
    }
    close();
  });

  useEffect(() => {
    const timer = setTimeout(share, LOADING_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <View style={styles.page}>
      <ShareBackdrop cardRef={card} />
      {/* No overlay shows this spinner, because iOS puts this page above all overlays. */}
      {isCapturing && <ProgressLayer />}
    </View>
  );
};

const styles = StyleSheet.create({ page: { flex: 1 } });
