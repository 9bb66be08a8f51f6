import { isNumber, isRecordWith, isText, ObservableUtils } from '@kestrelvane/trade_lib';
import { NativeModules } from 'react-native';
import { firstValueFrom, timeout } from 'rxjs';
import { Config } from '../device/Config';
import { Constants } from '../device/Constants';
import { getHostConfig } from '../device/HostConfigManager';
import { LocalStorage } from '../device/LocalStorage';
import type { AppAction } from './AppAction';
import type { ExchangeRateState } from './AppStoreState';
import { acceptOnlyNewer } from './acceptOnlyNewer';
import { TYPE_EXCHANGE_RATE_UPDATE } from './actionTypes';
import { afterDispatch, dispatch } from './dispatch';

const STORAGE_KEY = 'setting_exchange_rate';

const DOLLAR: ExchangeRateState = { currency: 'USD', exchangeRate: 1 };

export function exchangeRateReducer(
  state: ExchangeRateState = DOLLAR,
  action: AppAction,
): ExchangeRateState {
  if (action.type !== TYPE_EXCHANGE_RATE_UPDATE) return state;
  const rate = action.data;
  if (rate.currency === state.currency && rate.exchangeRate === state.exchangeRate) return state;
  afterDispatch(() => LocalStorage.setObject(STORAGE_KEY, rate));
  return rate;
}

const LOCALE_CURRENCIES: Partial<Record<string, string>> = {
  'zh-CN': 'CNY',
  'zh-TW': 'TWD',
  ko: 'KRW',
  ja: 'JPY',
};

export const getDefaultCurrency = (): string => LOCALE_CURRENCIES[Constants.locale] ?? 'USD';

/**
 * Checks a stored or fetched rate: with a rate of 0, or without one, every amount would be shown as
 * 0.
 */
const isExchangeRate = isRecordWith<ExchangeRateState>({
  currency: isText,
  exchangeRate: (rate) => isNumber(rate) && rate > 0,
});

interface FiatPrice {
  base: string;
  quote: string;
  /** The price of one unit of `base`, in `quote`. */
  price: number;
}

const isFiatPrice = isRecordWith<FiatPrice>({ base: isText, quote: isText });

/**
 * A request for the rate fails after this time: a later response would change amounts while the
 * user reads them.
 */
const TIMEOUT_MS = 15_000;

async function fetchRate(currency: string): Promise<ExchangeRateState | null> {
  const url = `${getHostConfig().configHost}/fiatmap.json`;
  const prices = await firstValueFrom(
    ObservableUtils.get<unknown[]>(url).pipe(timeout(TIMEOUT_MS)),
  );
  const entry = prices
    .filter(isFiatPrice)
    .find(({ base, quote }) => base.toUpperCase() === 'USD' && quote.toUpperCase() === currency);
  const rate = { currency, exchangeRate: entry?.price };
  return isExchangeRate(rate) ? rate : null;
}

async function changeRate(
  currency: string | undefined,
  isNewest: () => boolean,
): Promise<ExchangeRateState | null> {
  const rate = !currency || currency === 'USD' ? DOLLAR : await fetchRate(currency);
  if (rate && isNewest()) dispatch(TYPE_EXCHANGE_RATE_UPDATE, rate);
  return rate;
}

/**
 * Changes the currency in which the app shows amounts. Resolves with null when there is no rate for
 * the currency, and rejects without a network.
 */
export function setExchangeRate(currency?: string): Promise<ExchangeRateState | null> {
  return changeRate(currency, acceptOnlyNewer(STORAGE_KEY));
}

async function getNativeCurrency(): Promise<string | undefined> {
  return Constants.isAndroid
    ? Config.getString('currency_setting', 'USD')
    : NativeModules.ExchangeRate?.currentCurrency;
}

/** Restores the stored rate at once, then fetches the current rate of the same currency. */
export async function initExchangeRate(): Promise<ExchangeRateState | null> {
  const isNewest = acceptOnlyNewer(STORAGE_KEY);
  const stored = await firstValueFrom(LocalStorage.getObject(STORAGE_KEY));
  if (isExchangeRate(stored)) {
    if (isNewest()) dispatch(TYPE_EXCHANGE_RATE_UPDATE, stored);
    return changeRate(stored.currency, isNewest);
  }
  return changeRate((await getNativeCurrency()) || getDefaultCurrency(), isNewest);
}
