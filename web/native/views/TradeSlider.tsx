import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ColorValue, ViewProps } from 'react-native';
import { StyleSheet, View } from 'react-native-web';
import { followInput } from './sliderInput';

interface Props extends ViewProps {
  /** The position of the thumb, from 0 to 1. */
  progress?: number;
  mainColor?: ColorValue;
  bgColor?: ColorValue;
  thumbBgColor?: ColorValue;
  onProgressChanged?: (event: { nativeEvent: { progress: number } }) => void;
}

export function TradeSlider(props: Props) {
  const { progress, mainColor, bgColor, thumbBgColor, onProgressChanged, style, ...others } = props;
  const slider = useRef<View & HTMLElement>(null);
  const track = useRef<View & HTMLElement>(null);
  const [dragging, setDragging] = useState(false);
  /**
   * Where the user has put the thumb: during a drag, and after a key until `progress` changes. A
   * slider with few steps returns to the chosen step when the finger leaves.
   */
  const [moved, setMoved] = useState<number>();
  const shown = moved ?? progress ?? 0;

  const [lastProgress, setLastProgress] = useState(progress);
  if (!dragging && progress !== lastProgress) {
    setLastProgress(progress);
    setMoved(undefined);
  }

  const start = useEffectEvent(() => {
    setDragging(true);
    setMoved(shown);
  });
  const move = useEffectEvent((change: (progress: number) => number) => {
    // Reports an unchanged position, too: it may stand for another amount now.
    const next = change(shown);
    setMoved(next);
    onProgressChanged?.({ nativeEvent: { progress: next } });
  });

  useEffect(() => {
    if (!slider.current || !track.current) return;
    return followInput(slider.current, track.current, {
      onStart: () => start(),
      onMove: (change) => move(change),
      onEnd: () => {
        setDragging(false);
        setMoved(undefined);
      },
    });
  }, []);

  const percent = `${Math.round(shown * 100)}%` as const;
  const filled = `${shown * 100}%` as const;
  return (
    <View
      {...others}
      ref={slider}
      role="slider"
      tabIndex={0}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(shown * 100)}
      aria-valuetext={props['aria-valuetext'] ?? percent}
      style={[styles.slider, style]}
    >
      <View style={styles.touchArea} />
      <View ref={track} style={[styles.track, { backgroundColor: bgColor }]}>
        <View style={[styles.filled, { width: filled, backgroundColor: mainColor }]} />
        <View
          style={[
            styles.thumb,
            { left: filled, borderColor: mainColor, backgroundColor: thumbBgColor },
          ]}
        />
      </View>
    </View>
  );
}

const THUMB = 18;

const styles = StyleSheet.create({
  slider: {
    flex: 1,
    minHeight: 24,
    justifyContent: 'center',
    paddingHorizontal: THUMB / 2,
    cursor: 'pointer',
  },
  // The touch area is higher than the slider, so that a finger can hit it easily.
  touchArea: { position: 'absolute', top: -10, right: 0, bottom: -10, left: 0 },
  track: { height: 4, borderRadius: 2, justifyContent: 'center' },
  filled: { height: 4, borderRadius: 2 },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    marginLeft: -THUMB / 2,
    borderRadius: THUMB / 2,
    borderWidth: 3,
  },
});
