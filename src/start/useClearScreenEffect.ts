import { removeOpenDialogs, useAppSheet as useTradeSheet } from '@kestrelvane/quilmo_trade_ui';
import { useEffect, useEffectEvent } from 'react';
import { useAppSheet } from '../navigation/AppSheet';
import { useAccountInfo } from '../store/accountSlice';
import { openedFromOutside } from './openFromOutside';

/**
 * Closes the open sheets and dialogs when the user is signed out, and when a notification or a link
 * opens a page. They would cover the way to a new sign-in, or the opened page. Signing in leaves
 * them open.
 */
export function useClearScreenEffect(): void {
  const { userId } = useAccountInfo();
  const sheet = useAppSheet();
  const tradeSheet = useTradeSheet();
  const clear = useEffectEvent(() => {
    sheet.dismiss();
    tradeSheet.dismissAll();
    removeOpenDialogs();
  });
  useEffect(() => {
    if (!userId) return;
    return () => clear();
  }, [userId]);
  useEffect(() => {
    const subscription = openedFromOutside.subscribe(() => clear());
    return () => subscription.unsubscribe();
  }, []);
}
