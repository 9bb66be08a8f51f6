/*
 * Draws a coloured card with a title and a play icon, decorated with two discs that are cut off at
 * opposite corners. Sizes pass through UiUtils.autoWidth on each render, while the fixed part of
 * the layout is in the style sheet.
 */
import { UiUtils } from '@kestrelvane/quilmo_trade_ui';
import { Text } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Image, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Constants } from '../device/Constants';
import playIcon from '../images/video/ic_play.png';

interface VideoPreviewProps {
  title: string;
  backgroundColor?: string;
  /** The colour of the disc in the upper left corner. */
  color1?: string;
  /** The colour of the disc in the lower right corner. */
  color2?: string;
  /**
   * The memo compares props shallowly, so a new function on each render of the parent makes the
   * card render again too.
   */
  onPress: () => void;
  /**
   * Comes last in the style array, so it can override the height and the background.
   */
  style?: StyleProp<ViewStyle>;
}

/** A button that opens a video. */
export const VideoPreview = memo(
  ({
    title,
    backgroundColor = '#2F7FD6',
    color1 = '#4C9BEA',
    color2 = '#1F68BB',
    onPress,
    style,
  }: VideoPreviewProps) => {
    const side = UiUtils.autoWidth(172);
    // A radius of half the side turns the square into a circle.
    const disc = { width: side, height: side, borderRadius: side / 2 };
    return (
      <Pressable
        style={[styles.card, { height: UiUtils.autoWidth(177), backgroundColor }, style]}
        role="button"
        onPress={onPress}
      >
        <View style={[styles.upperDisc, disc, { backgroundColor: color1 }]} />
        <View style={[styles.lowerDisc, disc, { backgroundColor: color2 }]} />
        <Text style={styles.title} numberOfLines={2}>
          {title}
        </Text>
        <Image source={playIcon} style={styles.play} />
      </Pressable>
    );
  },
);

/**
 * The discs start outside the card by 18% of its width and 45% of its height, and overflow
 * 'hidden' trims them to its rounded outline. Being absolute, they take no part in the centred
 * column or its gap.
 */
const styles = StyleSheet.create({
  card: {
    marginHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    borderRadius: 12,
    overflow: 'hidden',
  },
  upperDisc: { position: 'absolute', left: '-18%', top: '-45%' },
  lowerDisc: { position: 'absolute', right: '-18%', bottom: '-45%' },
  title: {
    paddingHorizontal: 24,
    fontSize: 26,
    lineHeight: 34,
    fontWeight: Constants.bold,
    textAlign: 'center',
    color: '#FFFFFF',
  },
  play: { width: 60, height: 60 },
});
