import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useQuery } from '@kestrelvane/trade_processors';
import type { SymbolDataQuery } from './ArbitrageFormProps';

const noSymbols: ReadonlyMap<string, ExchangeSymbol> = new Map();

/** The pairs of a market. Empty until they are loaded. */
export const useSymbolMap = (query: SymbolDataQuery, name: string) => {
  const [data] = useQuery(query, { name });
  return data?.symbolMap ?? noSymbols;
};
