import { loadPatiently } from '@kestrelvane/ui_base';

/** For code of the start: the providers bring the whole trade library with them. */
export const loadDataProviders = async () => {
  const { ExchangeDataProvider } = await loadPatiently(() => import('./ExchangeDataProvider'));
  return ExchangeDataProvider;
};
