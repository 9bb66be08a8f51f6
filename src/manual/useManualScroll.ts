import { shieldTaps } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, SectionList } from 'react-native';
import { Constants } from '../device/Constants';

/**
 * Scrolls the list of the manual page: the form, and the open orders below it. `selection` names
 * the selected key and pair.
 */
export function useManualScroll(selection: string) {
  const list = useRef<SectionList<ExchangeOrder>>(null);
  const isFocused = useIsFocused();
  const lastSelection = useRef(selection);
  useEffect(() => {
    // Another page may have selected another key or pair. Browsers don't scroll a hidden list, so
    // wait until this page is focused.
    if (!isFocused || lastSelection.current === selection) return;
    lastSelection.current = selection;
    // Scroll to the account and the pair above the form: users must see both before they order.
    list.current?.getScrollResponder()?.scrollTo({ y: 0, animated: false });
  }, [isFocused, selection]);

  // iOS has an arrow that scrolls to the top. It is shown only once the orders are in view, where it
  // covers no button.
  const [hasTopArrow, setTopArrow] = useState(false);
  const lastScroll = useRef({ top: 0, contentHeight: 0 });
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    const { y: top } = contentOffset;
    const { height: contentHeight } = contentSize;
    const { current: last } = lastScroll;
    lastScroll.current = { top, contentHeight };
    // When an order is filled while the list is scrolled to its end, the form moves down: a tap that
    // was meant for "Cancel" must not press "Buy".
    const isAtEnd = top + layoutMeasurement.height > contentHeight - 1;
    if (isAtEnd && top < last.top && contentHeight < last.contentHeight) shieldTaps();
    setTopArrow(Constants.isIos && top > layoutMeasurement.height / 2);
  };

  const scrollToTop = () => {
    list.current?.getScrollResponder()?.scrollTo({ y: 0 });
    setTopArrow(false);
  };

  return { list, onScroll, hasTopArrow, scrollToTop };
}
