import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { finalize } from 'rxjs';
import { updateTradeSelectedInfoObservable } from '../../keys/tradeSelection';
import { AppRouterName } from '../../navigation/routeNames';
import { useKeyInfoList } from '../../store/keyInfoSlice';

export const HistoryTab = { bots: 0, manualOrders: 1 } as const;
type HistoryTab = (typeof HistoryTab)[keyof typeof HistoryTab];

/**
 * Returns a function that opens the history page. The page shows orders of the key that is selected
 * on the Trade tab, so the function first selects `keyId` there.
 */
export function useOrderHistory(base: string, quote: string) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { keyInfos } = useKeyInfoList();
  return (position: HistoryTab, keyId?: string) => {
    const open = () => navigation.navigate(AppRouterName.HistoryOrder, { position });
    if (!keyId) return open();
    updateTradeSelectedInfoObservable(keyInfos, {
      keyId,
      isFuture: base.endsWith('.SWAP'),
      base,
      quote,
    })
      .pipe(finalize(open))
      .subscribe({ error: (failure: unknown) => console.error('key of a history', failure) });
  };
}
