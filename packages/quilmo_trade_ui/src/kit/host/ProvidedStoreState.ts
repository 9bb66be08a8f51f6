import type { ThemeData } from '@kestrelvane/ui_base';

export interface ExchangeRate {
  /** The user's display currency, such as "USD". */
  currency: string;
  /** How many units of the display currency one US dollar is worth. */
  exchangeRate: number;
}

/** The part of the app's Redux store that this package reads. */
export interface ProvidedStoreState {
  theme: ThemeData;
  exchangeRate: ExchangeRate;
}
