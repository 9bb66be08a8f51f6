import { LoadingView } from '@kestrelvane/quilmo_trade_ui/src/kit/feedback/LoadingView';
import { loadForScreen } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ViewProps } from 'react-native';
import { StyleSheet, View } from 'react-native-web';
import { permissions } from '../Permissions';
import { watchForCodes } from '../scannedCodes';

type Failure = 'refused' | 'absent';

interface Props extends ViewProps {
  onReadCode?: (event: { nativeEvent: { data: string } }) => void;
  onFailure?: (event: { nativeEvent: { reason: Failure } }) => void;
}

/** The time between two searches for a code: users hold a code still for longer than this. */
const PAUSE_MS = 150;
/**
 * The longest side of the picture that is searched, in pixels. A larger picture takes longer
 * without finding more codes.
 */
const MAX_SIDE = 640;

async function openCamera(): Promise<MediaStream> {
  if (permissions.get('camera') === 'blocked') {
    throw new DOMException('Refused in the settings', 'NotAllowedError');
  }
  // Reports that there is no camera if the page has no secure connection, because browsers then
  // offer none.
  if (!navigator.mediaDevices) throw new DOMException('No camera', 'NotFoundError');
  return navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });
}

/** Shows the camera's picture and reads QR codes. */
export function KVScannerView({ onReadCode, onFailure, ...others }: Props) {
  const picture = useRef<HTMLVideoElement>(null);
  const [isLoading, setLoading] = useState(false);
  const read = useEffectEvent((data: string) => onReadCode?.({ nativeEvent: { data } }));
  const fail = useEffectEvent((reason: Failure) => onFailure?.({ nativeEvent: { reason } }));

  useEffect(() => watchForCodes((text) => read(text)), []);

  useEffect(() => {
    const video = picture.current;
    const canvas = document.createElement('canvas');
    const context = canvas.getContext('2d', { willReadFrequently: true });
    let stream: MediaStream | undefined;
    let searchTimer: ReturnType<typeof setTimeout> | undefined;
    let isClosed = false;

    const close = () => {
      isClosed = true;
      clearTimeout(searchTimer);
      for (const track of stream?.getTracks() ?? []) track.stop();
    };

    async function start() {
      if (!video || !context) return;
      const codeReader = loadForScreen(() => import('jsqr'));
      stream = await openCamera();
      // Closes the camera if the user has left the page while the browser asked for the permission.
      if (isClosed) return close();
      video.srcObject = stream;

      setLoading(true);
      const { default: findCode } = await codeReader;
      if (isClosed) return;
      setLoading(false);

      const search = () => {
        const { videoWidth, videoHeight } = video;
        const scale = Math.min(1, MAX_SIDE / Math.max(videoWidth, videoHeight));
        const width = Math.round(videoWidth * scale);
        const height = Math.round(videoHeight * scale);
        if (width > 0 && height > 0) {
          canvas.width = width;
          canvas.height = height;
          context.drawImage(video, 0, 0, width, height);
          const code = findCode(context.getImageData(0, 0, width, height).data, width, height);
          if (code?.data) read(code.data);
        }
        if (!isClosed) searchTimer = setTimeout(search, PAUSE_MS);
      };
      search();
    }

    start().catch((error: unknown) => {
      if (isClosed) return;
      const isRefused = error instanceof DOMException && error.name === 'NotAllowedError';
      fail(isRefused ? 'refused' : 'absent');
    });
    return close;
  }, []);

  return (
    <View {...others}>
      <video
        ref={picture}
        autoPlay
        muted
        playsInline
        style={{ width: '100%', height: '100%', objectFit: 'cover' }}
      />
      {isLoading && <LoadingView color="#FFFFFF" style={styles.spinner} />}
    </View>
  );
}

const styles = StyleSheet.create({
  // Darkens the picture as long as nothing looks for codes in it.
  spinner: { ...StyleSheet.absoluteFill, backgroundColor: '#000000AA' },
});
