import type { loadExchangeClients as load } from './loadExchangeClients';

/** Loads the exchange clients on demand, because they have several megabytes. */
export const loadExchangeClients: typeof load = async () => {
  await import('./localAdapters/registerLocalAdapters');
};
