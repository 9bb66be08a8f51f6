import qrcode from 'qrcode-generator';
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Path, Svg } from 'react-native-svg';
import { buildSettings } from '../../device/buildSettings';
import { getHostConfig } from '../../device/HostConfigManager';
import { KVImageView } from '../../device/nativeViews';
import { useAccountInfo } from '../../store/accountSlice';

const FRAME = 2;
/**
 * The width of the avatar as a fraction of the code's width. The code stays readable with up to 25
 * % of its area covered, and the avatar covers 4 %.
 */
const AVATAR_FRACTION = 0.2;

/** Draws all dark squares of the code as one SVG path. Each square is one unit wide. */
function drawCode(text: string) {
  const code = qrcode(0, 'Q');
  code.addData(text);
  code.make();
  const size = code.getModuleCount();
  const indexes = Array.from({ length: size }, (_, index) => index);
  const path = indexes
    .flatMap((row) =>
      indexes.map((column) => (code.isDark(row, column) ? `M${column} ${row}h1v1h-1z` : '')),
    )
    .join('');
  return { size, path };
}

/** A QR code for the product's website, with the user's avatar in the middle. */
export const ShareQR = memo(({ size }: { size: number }) => {
  const { avatar } = useAccountInfo();
  const code = useMemo(() => drawCode(`https://${buildSettings.webDomain}`), []);
  const side = size - 2 * FRAME;
  const avatarSize = side * AVATAR_FRACTION;
  return (
    <View style={[styles.frame, { width: size, height: size }]}>
      <Svg width={side} height={side} viewBox={`0 0 ${code.size} ${code.size}`}>
        <Path d={code.path} fill="#000000" />
      </Svg>
      <View style={styles.middle}>
        <KVImageView
          source={{ url: avatar || `${getHostConfig().avatarHost}/default.png` }}
          resizeMode="cover"
          style={{ width: avatarSize, height: avatarSize, borderRadius: avatarSize / 2 }}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { padding: FRAME, backgroundColor: '#FFFFFF' },
  middle: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
