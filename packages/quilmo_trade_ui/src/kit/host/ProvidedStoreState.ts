import type { ThemeData } from '@kestrelvane/ui_base';

export interface ExchangeRate {
  /** The user's display currency, such as "USD". */
  currency: string;
  /** Units of that currency for one US dollar. */
  exchangeRate: number;
}

/** What this package reads of the store that the app provides. */
export interface ProvidedStoreState {
  theme: ThemeData;
  exchangeRate: ExchangeRate;
}
