/*
 * Shows the video from the route parameters on a black page and reports its playback. The source
 * goes to the native view, while its address, if it has one, goes to usePlayReport, which returns
 * the function that the view's error event calls. Without a source, the page stays black.
 */
import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { Image, Pressable, StatusBar, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { KVVideoView, type VideoSource } from '../device/nativeViews';
import backIcon from '../images/icon/ic_header_back.png';
import { usePlayReport } from './usePlayReport';

interface VideoParams {
  source: VideoSource;
}

export const VideoPage = () => {
  const { source } = useRouteParams<VideoParams>();
  const navigation = useNavigation();
  const str = useStr();
  // Only an object carries an address. Any other source gives undefined, for which usePlayReport
  // reports nothing.
  const reportError = usePlayReport(typeof source === 'object' ? source.uri : undefined);

  return (
    <View style={styles.page}>
      <StatusBar barStyle="light-content" />
      {source !== undefined && (
        <KVVideoView
          style={styles.video}
          source={source}
          onError={({ nativeEvent }) => reportError(nativeEvent.error)}
        />
      )}
      {Constants.isIos && (
        <View style={styles.bar}>
          <Pressable
            role="button"
            aria-label={str('navigate_back')}
            hitSlop={13}
            onPress={() => navigation.goBack()}
          >
            <Image source={backIcon} style={styles.backIcon} tintColor="#FFFFFF" />
          </Pressable>
        </View>
      )}
    </View>
  );
};

/**
 * The bar has an absolute position below the status bar, so the back button lies over the video
 * and takes no height from it. The bottom padding keeps the video above the safe area.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#000000', paddingBottom: Constants.safeBottom },
  video: { flex: 1 },
  bar: {
    position: 'absolute',
    top: Constants.statusBarHeight,
    left: 18,
    height: 46,
    justifyContent: 'center',
  },
  backIcon: { width: 20, height: 20 },
});

export default VideoPage;
