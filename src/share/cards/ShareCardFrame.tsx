import { UiUtils } from '@kestrelvane/quilmo_trade_ui';
import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import gainPicture from '../../images/share/order_share_bg.png';
import lossPicture from '../../images/share/order_share_deficit_bg.png';
import { AutoFitText } from '../../widgets/AutoFitText';
import { LogoBanner } from './LogoBanner';
import { ShareQR } from './ShareQR';

/** The width of the card: that of the page in the design (375) without its margins. */
export const CARD_WIDTH = UiUtils.autoWidth(375 - 56);
/** The height of the card, which has the aspect ratio of its background pictures. */
const CARD_HEIGHT = (CARD_WIDTH * 574) / 319;
/** About 43 points on a screen of the design's width. */
const QR_SIZE = ((UiUtils.autoWidth(375) - 56) * 612) / 769 / 4 - UiUtils.autoWidth(20);

/**
 * Converts a font size or height of the design to points. On a page that is narrower than the
 * design, the card is smaller, and its texts shrink with it so that they don't overlap.
 */
export const cardSize = (size: number): number => Math.min(size, UiUtils.autoWidth(size));

const TITLE_TOP = cardSize(44);
const TITLE_HEIGHT = cardSize(25);
const TITLE_BOTTOM = TITLE_TOP + TITLE_HEIGHT;

interface ShareCardFrameProps {
  heading: string;
  percent: number;
  hasGainPicture: boolean;
  /** The distance from the title to the heading, in units of the design. */
  headingTop: number;
  /** What the card shows below the large percentage. */
  children?: ReactNode;
}

/**
 * The frame of all profit cards: a large percentage, with the logo and the QR code at the bottom.
 */
export const ShareCardFrame = ({
  heading,
  percent,
  hasGainPicture,
  headingTop,
  children,
}: ShareCardFrameProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const tone = percent >= 0 ? styles.rise : styles.fall;
  return (
    <View style={styles.card}>
      <Image
        source={hasGainPicture ? gainPicture : lossPicture}
        style={styles.picture}
        resizeMode="cover"
      />
      <AutoFitText style={styles.title}>
        {str(percent > 0 ? 'im_rich' : 'im_feeling_empty')}
      </AutoFitText>
      <View style={[styles.headline, { top: TITLE_BOTTOM + UiUtils.autoWidth(headingTop) }]}>
        <AutoFitText style={[styles.heading, tone]}>{heading}</AutoFitText>
        <View style={styles.figureRow}>
          <AutoFitText style={[styles.figure, tone]}>
            {(percent >= 0 ? '+' : '') + NumberCommonUtils.toPercent(percent, false, false)}
          </AutoFitText>
          <Text style={[styles.percent, tone]}>%</Text>
        </View>
        {children}
      </View>
      <View style={styles.bottom}>
        <LogoBanner />
        <ShareQR size={QR_SIZE} />
      </View>
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    card: {
      width: CARD_WIDTH,
      height: CARD_HEIGHT,
      overflow: 'hidden',
      backgroundColor: colours.surface,
    },
    picture: { position: 'absolute', width: CARD_WIDTH, height: CARD_HEIGHT },
    title: {
      position: 'absolute',
      top: TITLE_TOP,
      left: 16,
      right: 16,
      fontSize: cardSize(18),
      lineHeight: TITLE_HEIGHT,
      fontWeight: Constants.bold,
      textAlign: 'center',
      color: '#FFFFFF',
    },
    headline: { position: 'absolute', left: 16, right: 16 },
    heading: {
      fontSize: cardSize(17),
      lineHeight: cardSize(22),
      fontWeight: Constants.bold,
      textAlign: 'center',
    },
    figureRow: {
      height: cardSize(66),
      flexDirection: 'row',
      alignItems: 'baseline',
      justifyContent: 'center',
    },
    figure: {
      flexShrink: 1,
      fontFamily: Constants.alibabaFontBold,
      fontSize: cardSize(53),
      lineHeight: cardSize(66),
    },
    percent: {
      fontFamily: Constants.alibabaFontRegular,
      fontSize: cardSize(27),
      fontWeight: Constants.bold,
    },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
    bottom: {
      position: 'absolute',
      left: 16,
      right: 16,
      bottom: 0,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      paddingVertical: cardSize(10),
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colours.edge,
    },
  });
};
