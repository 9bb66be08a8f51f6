/*
 * Sets up an `IndicatorPager` with a row of titles and passes the ref on, so the parent can turn
 * pages. Each title also serves as the key, so titles must differ.
 */
import { useColours } from '@kestrelvane/ui_base';
import type { ReactNode, Ref } from 'react';
import { IndicatorPager, type IndicatorPagerHandle } from './IndicatorPager';
import { TitleIndicator } from './TitleIndicator';

interface SingleTitleViewPagerProps {
  ref?: Ref<IndicatorPagerHandle>;
  items: readonly { title: string; children?: ReactNode }[];
}

export const SingleTitleViewPager = ({ ref, items }: SingleTitleViewPagerProps) => {
  const colours = useColours();
  return (
    <IndicatorPager
      ref={ref}
      pages={items.map((item) => ({ ...item, key: item.title }))}
      Indicator={TitleIndicator}
      style={{ backgroundColor: colours.ground }}
    />
  );
};
