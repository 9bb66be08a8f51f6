/*
 * Draws a slider from -100 to +100 per cent with a bubble above the thumb that shows the value.
 * What the user sees is made of plain views, while a transparent slider on top receives the
 * touches. The component keeps no value of its own: a movement is turned into whole per cent and
 * reported, and bubble and thumb move when the parent passes the new value back.
 */
import { GradientFill, TradeSlider } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useColours, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';

interface AlertPriceSliderProps {
  /** The slider's label for screen readers. */
  title: string;
  /**
   * Difference from the latest price in whole per cent. It may lie beyond the ends of the slider
   * when the user has entered the price.
   */
  value: number;
  onValueChange: (percent: number) => void;
}

const MAX_PERCENT = 100;
const BUBBLE_WIDTH = 64;
/**
 * Also sets how far the touch slider extends beyond the track: half a thumb, or 10, at each end.
 * The drawn thumb can then stand with its centre exactly on an end of the track.
 */
const THUMB_SIZE = 20;
/**
 * The row of labels is wider than the track by half of this at each end, so the outer labels are
 * centred on the ends and the middle one on 0%.
 */
const END_WIDTH = 50;

export const AlertPriceSlider = ({ title, value, onValueChange }: AlertPriceSliderProps) => {
  const styles = useStyle(createStyles);
  const { rise, fall } = useColours();
  // Only the position is limited, not the text: with an entered price 250 % above the latest, the
  // thumb stands at the right end and the bubble says "+250%".
  const clamped = Math.min(Math.max(value, -MAX_PERCENT), MAX_PERCENT);
  const percent = `${value > 0 ? '+' : ''}${value}%`;
  // Maps -100 to 0, 0 to 0.5 and 100 to 1. For -50 this is (-50 + 100) / 200 = 0.25, so bubble and
  // thumb get a left of 25%. Each also has a negative margin of half its width, which puts its
  // centre there.
  const progress = (clamped + MAX_PERCENT) / (2 * MAX_PERCENT);
  const position = { left: `${progress * 100}%` } as const;
  return (
    <View style={styles.slider}>
      <View style={[styles.bubble, position]}>
        <Text style={styles.bubbleText}>{percent}</Text>
        <View style={styles.arrow} />
      </View>
      <View style={styles.control}>
        <View style={styles.scale}>
          <View style={styles.track}>
            <View style={styles.half}>
              <GradientFill colors={[fall, '#FFFFFF']} />
            </View>
            <View style={styles.half}>
              <GradientFill colors={['#FFFFFF', rise]} />
            </View>
          </View>
          <View style={[styles.thumb, position]} />
        </View>
        {/* An invisible slider for the touches: a visible track would cover the colours. */}
        <TradeSlider
          aria-label={title}
          aria-valuetext={percent}
          style={styles.touch}
          progress={progress}
          onProgressChanged={({ nativeEvent }) => {
            // The reverse of the calculation of `progress`: 0.25 gives 50 - 100 = -50. Rounding
            // comes first, so the result is a whole number.
            const chosen = Math.round(nativeEvent.progress * 2 * MAX_PERCENT) - MAX_PERCENT;
            // Small movements often round to the same per cent. Reporting them would set the price
            // anew although the percentage hasn't changed.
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
  // Shared by the bubble and its arrow, which must match to look like one shape. The arrow is a
  // view without content whose coloured top border forms a triangle.
  const bubbleColour = theme.isDark ? '#393C43' : '#292C33';
  return StyleSheet.create({
    slider: { paddingHorizontal: 45 },
    bubble: {
      width: BUBBLE_WIDTH,
      height: 28,
      marginLeft: -BUBBLE_WIDTH / 2,
      marginBottom: 12,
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
    // As wide as the slider for the touches: Android passes no touches to what lies outside its
    // parent.
    control: { marginHorizontal: -THUMB_SIZE / 2, justifyContent: 'center' },
    scale: { height: 28, marginHorizontal: THUMB_SIZE / 2, justifyContent: 'center' },
    track: {
      height: 6,
      borderRadius: 3,
      overflow: 'hidden',
      flexDirection: 'row',
    },
    half: { flex: 1 },
    thumb: {
      position: 'absolute',
      width: THUMB_SIZE,
      height: THUMB_SIZE,
      marginLeft: -THUMB_SIZE / 2,
      borderRadius: THUMB_SIZE / 2,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colours.edge,
      backgroundColor: Constants.isAndroid ? colours.brand : '#FFFFFF',
    },
    touch: { position: 'absolute', opacity: 0 },
    ends: {
      marginHorizontal: -END_WIDTH / 2,
      flexDirection: 'row',
      justifyContent: 'space-between',
    },
    end: {
      width: END_WIDTH,
      fontSize: 11,
      lineHeight: 16,
      textAlign: 'center',
      color: colours.textSoft,
    },
  });
};
