/*
 * Shows a screenshot scaled to the card's width, with its top cut off, above a row with the logo
 * and the QR code.
 */
import { HorizontalDivider, UiUtils } from '@kestrelvane/quilmo_trade_ui';
import { useColours } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { LogoBanner } from './LogoBanner';
import { CARD_WIDTH } from './ShareCardFrame';
import { ShareQR } from './ShareQR';

const { screenWidth, screenHeight, statusBarHeight } = Constants;
/**
 * Keeps the screen's proportions: a screen of 400 x 800 on a card 320 wide gives a height of 640.
 */
const HEIGHT = (screenHeight * CARD_WIDTH) / screenWidth;

/**
 * The card with a screenshot, without the phone's status bar. The logo and the QR code are below.
 */
export const ScreenShotShareView = ({ uri }: { uri: string }) => {
  const { page } = useColours();
  return (
    <View style={[styles.card, { backgroundColor: page }]}>
      <View style={styles.frame}>
        <Image source={{ uri }} style={styles.shot} />
      </View>
      <HorizontalDivider style={styles.inset} />
      <View style={[styles.row, styles.inset]}>
        <LogoBanner />
        <ShareQR size={UiUtils.autoWidth(42)} />
      </View>
    </View>
  );
};

/**
 * The frame is lower than the picture by `statusBarHeight`, and the picture is moved up by the
 * same amount. With a height of 640 and a bar of 24, the frame shows the part from 24 to 640. Both
 * must change together, or the bottom would be cut off or leave a gap.
 */
const styles = StyleSheet.create({
  card: { width: CARD_WIDTH, paddingTop: 12 },
  frame: { height: HEIGHT - statusBarHeight, overflow: 'hidden' },
  shot: { width: CARD_WIDTH, height: HEIGHT, marginTop: -statusBarHeight },
  inset: { marginHorizontal: 25 },
  row: { height: 68, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
