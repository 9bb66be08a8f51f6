import { ExchangeID } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { useKeyInfoList } from '../store/keyInfoSlice';
import { useTradeSelectedInfo } from '../store/tradeSelectedSlice';

export const useDataProvider = (exchange?: string, keyId?: string): ExchangeDataProvider | null =>
  useMemo(
    () =>
      exchange && keyId ? ExchangeDataProvider.getExchangeDataProviderNew(exchange, keyId) : null,
    [exchange, keyId],
  );

/**
 * The data provider of the exchange key that is selected for trading. Null when none is selected,
 * for example after a sign-out.
 */
export function useSelectedDataProvider(): ExchangeDataProvider | null {
  const keyInfo = useTradeSelectedInfo()?.keyInfo;
  return useDataProvider(keyInfo?.exchange, keyInfo?.key_id);
}

export function useDataProviderByKeyId(keyId?: string): ExchangeDataProvider | null {
  const key = useKeyInfoList().keyInfos.find(({ key_id }) => key_id === keyId);
  return useDataProvider(key?.exchange, key?.key_id);
}

/** The data provider of the user's key on the operator's own exchange. */
export function useQuilmoDataProvider(): ExchangeDataProvider | null {
  const key = useKeyInfoList().keyInfos.find(({ exchange }) => exchange === ExchangeID.QUILMOV2);
  return useDataProvider(key?.exchange, key?.key_id);
}
