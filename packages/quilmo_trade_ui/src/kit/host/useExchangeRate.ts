/*
 * Reads the display currency and its rate from the Redux store.
 */
import { useSelector } from 'react-redux';
import type { ExchangeRate, ProvidedStoreState } from './ProvidedStoreState';

export const useExchangeRate = (): ExchangeRate =>
  useSelector((state: ProvidedStoreState) => state.exchangeRate);
