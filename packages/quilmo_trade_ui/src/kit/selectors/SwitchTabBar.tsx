import { useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { Constants } from '../text/Constants';
import { SwitchSegment } from './SwitchSegment';
import { SwitchTrack } from './SwitchTrack';

export enum SwitchTabItem {
  left = 0,
  right = 1,
}

interface SwitchTabBarProps {
  value?: SwitchTabItem;
  onSelected?: (item: SwitchTabItem) => void;
  leftTitle: string;
  rightTitle: string;
  titleStyle?: StyleProp<TextStyle>;
  titleColor?: string;
  selectedTitleColor?: string;
  useAnim?: boolean;
  height?: number;
  borderRadius?: number;
  selectBorderRadius?: number;
  style?: StyleProp<ViewStyle>;
}

const INSET = 1.5;

/** A switch between two choices: a tap anywhere selects the other one. */
export const SwitchTabBar = memo(
  ({
    value = SwitchTabItem.left,
    onSelected,
    leftTitle,
    rightTitle,
    titleStyle,
    titleColor,
    selectedTitleColor,
    useAnim,
    height = 40,
    borderRadius = height / 2,
    selectBorderRadius = height / 2 - INSET,
    style,
  }: SwitchTabBarProps) => {
    const theme = useTheme();
    const toggle = () =>
      onSelected?.(value === SwitchTabItem.left ? SwitchTabItem.right : SwitchTabItem.left);

    const segment = (item: SwitchTabItem, title: string) => {
      const isChosen = item === value;
      return (
        <SwitchSegment
          title={title}
          isChosen={isChosen}
          onPress={toggle}
          textStyle={[
            titleStyle,
            isChosen
              ? { color: selectedTitleColor ?? theme.quilmo, fontWeight: Constants.bold }
              : { color: titleColor ?? theme.c_AEB2BD_1 },
          ]}
        />
      );
    };

    return (
      <SwitchTrack
        estimatedWidth={Constants.screenWidth / 2}
        knobLeft={(width) => (value === SwitchTabItem.left ? INSET : width / 2 - INSET)}
        knobWidth="50%"
        knobInset={INSET}
        knobRadius={selectBorderRadius}
        height={height}
        borderRadius={borderRadius}
        useAnim={useAnim}
        style={style}
      >
        {segment(SwitchTabItem.left, leftTitle)}
        {segment(SwitchTabItem.right, rightTitle)}
      </SwitchTrack>
    );
  },
);
