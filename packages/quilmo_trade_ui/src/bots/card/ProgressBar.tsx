/*
 * Draws a rounded track with a coloured fill, and gives screen readers the same progress as a
 * whole percentage.
 */
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';

/** A bar for a progress from 0 to 1. */
export const ProgressBar = ({ progress }: { progress: number }) => {
  const { field } = useColours();
  // `progress` isn't clamped here, so callers must keep it in its range. For example, 0.456 fills
  // 45.6 % of the track and is announced as 46.
  return (
    <View
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(progress * 100)}
      style={[styles.track, { backgroundColor: field }]}
    >
      <View style={[styles.fill, { width: `${progress * 100}%` }]} />
    </View>
  );
};

const styles = StyleSheet.create({
  track: {
    width: Constants.screenWidth - 80,
    height: 8,
    borderRadius: 4,
    overflow: 'hidden',
  },
  fill: { height: 8, borderRadius: 4, backgroundColor: '#FF7028' },
});
