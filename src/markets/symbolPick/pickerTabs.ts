import type { Str } from '@kestrelvane/ui_base';
import { TickerPageName } from './TickerPageName';

export interface PickerTab {
  /** Identifies the tab: a `TickerPageName`, or the quote that the tab shows. */
  key: string;
  title: string;
}

/**
 * The tabs of the pair picker: favourites, then one tab for each quote. The tab of leveraged pairs
 * comes after the first quote.
 */
export function pickerTabs(
  quotes: readonly string[],
  { hasLeverage, str }: { hasLeverage: boolean; str: Str },
): PickerTab[] {
  const tabs: PickerTab[] = quotes.map((quote) => ({ key: quote, title: quote }));
  if (hasLeverage) {
    tabs.splice(1, 0, { key: TickerPageName.FUTURE, title: str('symbol_tab_type_leverage') });
  }
  return [{ key: TickerPageName.PICKS, title: str('market_page_type_picks') }, ...tabs];
}
