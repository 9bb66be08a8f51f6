import type { loadExchangeClients as load } from './loadExchangeClients';

/** Several megabytes, so they are only loaded on demand. */
export const loadExchangeClients: typeof load = async () => {
  await import('./localAdapters/registerLocalAdapters');
};
