import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import {
  type ColorValue,
  requireNativeComponent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native';

/** What the slider selects: a percentage, or a multiple such as a leverage. */
export const TradeSliderType = { percentage: 'percentage', multipleX: 'multipleX' } as const;
export type TradeSliderType = (typeof TradeSliderType)[keyof typeof TradeSliderType];

export interface ProgressChangeEvent {
  nativeEvent: { progress: number };
}

export interface TradeSliderProps extends ViewProps {
  /** The position of the thumb, from 0 to 1. Without it the thumb stays where the user put it. */
  progress?: number;
  onProgressChanged: (event: ProgressChangeEvent) => void;
  mainColor?: ColorValue;
  bgColor?: ColorValue;
  style?: StyleProp<ViewStyle>;
}

export interface NativeSliderProps extends TradeSliderProps {
  thumbBgColor: ColorValue;
}

const NativeTradeSlider = requireNativeComponent<NativeSliderProps>('TradeSlider');

export const TradeSlider = ({ style, ...props }: TradeSliderProps) => {
  const theme = useTheme();
  const [lastProgress, setLastProgress] = useState(props.progress);
  // Compares by `Object.is`, because the fraction of an empty balance is NaN, which is never equal
  // to itself.
  if (props.progress !== undefined && !Object.is(props.progress, lastProgress)) {
    setLastProgress(props.progress);
  }
  return (
    <View style={[styles.row, style]}>
      <NativeTradeSlider
        {...props}
        style={styles.slider}
        progress={props.progress ?? lastProgress}
        thumbBgColor={theme.c_FFFFFF_2F1C13}
        onProgressChanged={(event) => {
          setLastProgress(event.nativeEvent.progress);
          props.onProgressChanged(event);
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', width: '100%', height: 24 },
  slider: { flex: 1 },
});
