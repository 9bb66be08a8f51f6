import { loadWithRetry } from '@kestrelvane/ui_base';

/**
 * Loads `ExchangeDataProvider` on demand, so that the app starts without the whole trade library.
 */
export const loadDataProviders = async () => {
  const { ExchangeDataProvider } = await loadWithRetry(() => import('./ExchangeDataProvider'));
  return ExchangeDataProvider;
};
