import { GradientFill, TradeSlider } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useColours, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';

interface AlertPriceSliderProps {
  /** What it sets, for screen readers. */
  title: string;
  /** Whole per cent above or below the latest price; a typed price may lie beyond the ends. */
  value: number;
  onValueChange: (percent: number) => void;
}

const MOST = 100;
const EDGE = 45;
const BUBBLE_WIDTH = 64;
const THUMB = 20;

/** Sets a price by its distance to the latest one. */
export const AlertPriceSlider = ({ title, value, onValueChange }: AlertPriceSliderProps) => {
  const styles = useStyle(createStyles);
  const { rise, fall } = useColours();
  const shown = Math.min(Math.max(value, -MOST), MOST);
  const percent = `${value > 0 ? '+' : ''}${value}%`;
  const progress = (shown + MOST) / (2 * MOST);
  const place = (Constants.screenWidth - 2 * EDGE) * progress;
  return (
    <View style={styles.slider}>
      <View style={[styles.bubble, { left: EDGE + place - BUBBLE_WIDTH / 2 }]}>
        <Text style={styles.bubbleText}>{percent}</Text>
        <View style={styles.arrow} />
      </View>
      <View style={styles.control}>
        <View style={styles.track}>
          <View style={styles.half}>
            <GradientFill colors={[fall, '#FFFFFF']} />
          </View>
          <View style={styles.half}>
            <GradientFill colors={['#FFFFFF', rise]} />
          </View>
        </View>
        <View style={[styles.thumb, { left: EDGE + place - THUMB / 2 }]} />
        {/* Hears the finger; what it draws itself would cover the colours of the track. */}
        <TradeSlider
          aria-label={title}
          aria-valuetext={percent}
          style={styles.touch}
          progress={progress}
          onProgressChanged={({ nativeEvent }) => {
            const chosen = Math.round(nativeEvent.progress * 2 * MOST) - MOST;
            if (chosen !== value) onValueChange(chosen);
          }}
        />
      </View>
      <View style={styles.ends}>
        {['-100%', '0%', '+100%'].map((end) => (
          <Text key={end} style={styles.end}>
            {end}
          </Text>
        ))}
      </View>
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  const bubbleColour = theme.isDark ? '#393C43' : '#292C33';
  return StyleSheet.create({
    slider: { paddingTop: 40 },
    bubble: {
      position: 'absolute',
      top: 0,
      width: BUBBLE_WIDTH,
      height: 28,
      borderRadius: 4,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: bubbleColour,
    },
    bubbleText: { fontSize: 13, color: '#FFFFFF' },
    arrow: {
      position: 'absolute',
      bottom: -5,
      borderWidth: 5,
      borderBottomWidth: 0,
      borderColor: 'transparent',
      borderTopColor: bubbleColour,
    },
    control: { height: 28, justifyContent: 'center' },
    track: {
      height: 6,
      marginHorizontal: EDGE,
      borderRadius: 3,
      overflow: 'hidden',
      flexDirection: 'row',
    },
    half: { flex: 1 },
    thumb: {
      position: 'absolute',
      width: THUMB,
      height: THUMB,
      borderRadius: THUMB / 2,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colours.edge,
      backgroundColor: Constants.isAndroid ? colours.brand : '#FFFFFF',
    },
    touch: {
      position: 'absolute',
      left: EDGE - THUMB / 2,
      width: Constants.screenWidth - 2 * EDGE + THUMB,
      opacity: 0,
    },
    ends: { paddingHorizontal: EDGE - 25, flexDirection: 'row', justifyContent: 'space-between' },
    end: { width: 50, fontSize: 11, lineHeight: 16, textAlign: 'center', color: colours.textSoft },
  });
};
