/*
 * Shows titled pages in a pager with a title indicator, on a themed background. Each title also
 * becomes its page's key, so the titles in `items` have to differ from one another.
 */
import { useTheme } from '@kestrelvane/ui_base';
import type { ReactNode, Ref } from 'react';
import { IndicatorPager, type IndicatorPagerHandle } from '../pager/IndicatorPager';
import { TitleIndicator } from '../pager/TitleIndicator';

interface SingleTitleViewPagerProps {
  ref?: Ref<IndicatorPagerHandle>;
  items: readonly { title: string; children?: ReactNode }[];
}

export const SingleTitleViewPager = ({ ref, items }: SingleTitleViewPagerProps) => {
  const theme = useTheme();
  return (
    <IndicatorPager
      ref={ref}
      pages={items.map((item) => ({ ...item, key: item.title }))}
      Indicator={TitleIndicator}
      style={{ backgroundColor: theme.c_F8F9FB_1 }}
    />
  );
};
