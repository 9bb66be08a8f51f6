import type { loadExchangeClients as load } from './loadExchangeClients';

/** Several megabytes, which come only when somebody asks for them. */
export const loadExchangeClients: typeof load = async () => {
  await import('./localAdapters/registerLocalAdapters');
};
