/*
 * Adapts `SegmentedSwitch` to two titles: it supplies the knob's geometry and passes on only those
 * presses that change the value.
 */
import { memo } from 'react';
import { Constants } from '../text/Constants';
import { SegmentedSwitch, type SwitchLook } from './SegmentedSwitch';

/**
 * The numbers are also indexes into the `titles` array, so they must stay 0 and 1 in this order.
 */
export enum SwitchTabItem {
  left = 0,
  right = 1,
}

interface SwitchTabBarProps extends SwitchLook {
  value?: SwitchTabItem;
  onSelected?: (item: SwitchTabItem) => void;
  leftTitle: string;
  rightTitle: string;
  selectBorderRadius?: number;
}

const INSET = 1.5;

/**
 * A switch between two choices. A press on the selected one isn't reported: some forms empty their
 * fields when `onSelected` is called.
 */
export const SwitchTabBar = memo(
  ({
    value = SwitchTabItem.left,
    onSelected,
    leftTitle,
    rightTitle,
    height = 40,
    borderRadius = height / 2,
    selectBorderRadius = height / 2 - INSET,
    ...look
  }: SwitchTabBarProps) => {
    // In a track 200 wide, the knob is 100 wide. It starts at 1.5 on the left, or at 100 - 1.5 =
    // 98.5 on the right, where it ends 1.5 before the track does.
    const isLeft = value === SwitchTabItem.left;
    return (
      <SegmentedSwitch
        {...look}
        titles={[leftTitle, rightTitle]}
        selectedIndex={value}
        onPress={(item) => {
          if (item !== value) onSelected?.(item);
        }}
        selectedTitleStyle={{ fontWeight: Constants.bold }}
        height={height}
        borderRadius={borderRadius}
        knobLeft={(width) => (isLeft ? INSET : width / 2 - INSET)}
        knobWidth="50%"
        knobInset={INSET}
        knobRadius={selectBorderRadius}
      />
    );
  },
);
