import { memo } from 'react';
import { SegmentedSwitch, type SwitchLook } from './SegmentedSwitch';

export enum SwitchTabType {
  left = 0,
  center = 1,
  right = 2,
}

interface SwitchTabBar3Props extends SwitchLook {
  value?: SwitchTabType;
  onSelected?: (item: SwitchTabType) => void;
  leftTitle: string;
  centerTitle: string;
  rightTitle: string;
  /** The radius of the switch's corners; 0 makes its ends fully round. */
  borderRadius?: number;
}

const INSET = 2;

/** A switch between three choices. A tap on the selected one is reported, too. */
export const SwitchTabBar3 = memo(
  ({
    value = SwitchTabType.right,
    onSelected,
    leftTitle,
    centerTitle,
    rightTitle,
    height = 40,
    borderRadius = 8,
    ...look
  }: SwitchTabBar3Props) => (
    <SegmentedSwitch
      {...look}
      titles={[leftTitle, centerTitle, rightTitle]}
      selectedIndex={value}
      onPress={(item) => onSelected?.(item)}
      height={height}
      borderRadius={borderRadius || height / 2}
      // The knob behind the selected title is slightly narrower than a third of the track, so that
      // it can touch both ends.
      knobLeft={(width) => (value * width) / 3 + INSET * (value === SwitchTabType.right ? 2 : 1)}
      knobWidth="30%"
      knobInset={INSET}
      knobRadius={borderRadius ? borderRadius - 1 : height / 2 - INSET}
    />
  ),
);
