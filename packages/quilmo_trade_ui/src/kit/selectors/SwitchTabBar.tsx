import { memo, useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { Constants } from '../text/Constants';
import { SegmentedSwitch, type SwitchLook } from './SegmentedSwitch';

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

/** Taps on the same title are those of an impatient user if they follow each other faster. */
const MIN_TAP_INTERVAL_MS = 400;

/**
 * A switch between two choices: a tap anywhere selects the other one. An impatient user who taps a
 * title several times means this title.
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
    const isLeft = value === SwitchTabItem.left;
    const lastTap = useRef({ index: -1, time: 0 });
    const select = (index: SwitchTabItem, { nativeEvent, timeStamp }: GestureResponderEvent) => {
      // Phones have the time of the touch in `nativeEvent`, browsers in the event. It is earlier than
      // now on a slow phone, which reports a second tap only after it has rendered the change. For the
      // keys Enter and Space, browsers pass an event without `nativeEvent`.
      const time = nativeEvent?.timestamp ?? timeStamp;
      const { current: last } = lastTap;
      lastTap.current = { index, time };
      const isImpatient = index === last.index && time - last.time < MIN_TAP_INTERVAL_MS;
      const other = isLeft ? SwitchTabItem.right : SwitchTabItem.left;
      const choice = isImpatient ? index : other;
      if (choice !== value) onSelected?.(choice);
    };
    return (
      <SegmentedSwitch
        {...look}
        titles={[leftTitle, rightTitle]}
        selectedIndex={value}
        onPress={select}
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
