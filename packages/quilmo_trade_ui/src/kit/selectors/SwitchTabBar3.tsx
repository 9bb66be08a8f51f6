import { useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { Constants } from '../text/Constants';
import { SwitchSegment } from './SwitchSegment';
import { SwitchTrack } from './SwitchTrack';

export enum SwitchTabType {
  left = 0,
  center = 1,
  right = 2,
}

interface SwitchTabBar3Props {
  value?: SwitchTabType;
  onSelected?: (item: SwitchTabType) => void;
  leftTitle: string;
  centerTitle: string;
  rightTitle: string;
  titleStyle?: StyleProp<TextStyle>;
  titleColor?: string;
  selectedTitleColor?: string;
  useAnim?: boolean;
  height?: number;
  /** 0 rounds the ends fully. */
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
}

const INSET = 2;

/** A switch between three choices. A tap on the chosen one is told too. */
export const SwitchTabBar3 = memo(
  ({
    value = SwitchTabType.right,
    onSelected,
    leftTitle,
    centerTitle,
    rightTitle,
    titleStyle,
    titleColor,
    selectedTitleColor,
    useAnim,
    height = 40,
    borderRadius = 8,
    style,
  }: SwitchTabBar3Props) => {
    const theme = useTheme();

    const segment = (item: SwitchTabType, title: string) => {
      const isChosen = item === value;
      const color = isChosen
        ? (selectedTitleColor ?? theme.quilmo)
        : (titleColor ?? theme.c_AEB2BD_1);
      return (
        <SwitchSegment
          title={title}
          isChosen={isChosen}
          onPress={() => onSelected?.(item)}
          textStyle={[titleStyle, { color }]}
        />
      );
    };

    return (
      <SwitchTrack
        estimatedWidth={Constants.screenWidth / 3}
        // The knob is a little narrower than a segment: it moves from edge to edge.
        knobLeft={(width) => (value * width) / 3 + INSET * (value === SwitchTabType.right ? 2 : 1)}
        knobWidth="30%"
        knobInset={INSET}
        knobRadius={borderRadius ? borderRadius - 1 : height / 2 - INSET}
        height={height}
        borderRadius={borderRadius || height / 2}
        useAnim={useAnim}
        style={style}
      >
        {segment(SwitchTabType.left, leftTitle)}
        {segment(SwitchTabType.center, centerTitle)}
        {segment(SwitchTabType.right, rightTitle)}
      </SwitchTrack>
    );
  },
);
