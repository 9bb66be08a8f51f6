import { moveFocusInto } from '@kestrelvane/quilmo_trade_ui';
import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

/**
 * Rendered inside a page. Moves the focus to the page's title when the page opens, and back to the
 * control that opened it when it closes: browsers would lose the focus, and screen readers would
 * say nothing.
 */
export const PageFocus = () => {
  const mark = useRef<View & HTMLElement>(null);
  useLayoutEffect(() => {
    // The element that contains the page and its header comes after the page below, which is hidden.
    const page = mark.current?.closest<View & HTMLElement>('[aria-hidden="true"] ~ *');
    return page ? moveFocusInto(page) : undefined;
  }, []);
  return <View ref={mark} />;
};
