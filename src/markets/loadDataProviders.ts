import { loadWithRetry } from '@kestrelvane/ui_base';

/** For code of the start: the providers bring the whole trade library with them. */
export const loadDataProviders = async () => {
  const { ExchangeDataProvider } = await loadWithRetry(() => import('./ExchangeDataProvider'));
  return ExchangeDataProvider;
};
