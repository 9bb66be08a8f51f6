import { State } from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import type { KeyBalance } from '../keys/balances/keyBalances';
import { assetBalances } from './assetBalances';
import type { AssetBalance } from './portfolioRecords';

/** The balances of all keys, added up by coin; undefined while the first balance is loading. */
export const useAssetBalances = (keyBalances: readonly KeyBalance[]): AssetBalance[] | undefined =>
  useMemo(() => {
    const assets = assetBalances(keyBalances);
    const isLoading = keyBalances.some(({ state, balance }) => state === State.ING && !balance);
    return assets.length === 0 && isLoading ? undefined : assets;
  }, [keyBalances]);
