import { useLocale } from '@kestrelvane/ui_base';
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { AccountManager } from '../account/AccountManager';
import { useTradeEnable } from '../navigation/TradeEnableProvider';
import { usePageActive } from '../navigation/usePageActive';
import { type ActivePromotion, getActive } from '../store/adConfig';
import { useAdConfig } from '../store/adConfigSlice';

const SHOW_DELAY_MS = 200;

/**
 * Whether the promotion has been shown since the app started. Kept outside React, so that a new
 * main screen doesn't show the promotion again. "postponed": the promotion waits until the user
 * returns to the main screen, because the sign-in has expired.
 */
export const promotionRun: { phase: 'undecided' | 'postponed' | 'done' } = { phase: 'undecided' };

/**
 * The promotion to show now, if any. `finish` closes the promotion until the app is restarted,
 * `hide` only for now.
 */
export const usePromotion = () => {
  const adConfig = useAdConfig();
  const locale = useLocale();
  const pageActive = usePageActive();
  const isFocused = useIsFocused();
  const tradeEnabled = useTradeEnable();
  const [promotion, setPromotion] = useState<ActivePromotion>();
  // A promotion that the user has hidden returns only with a new configuration of the operator.
  const lastShown = useRef<ActivePromotion>(undefined);

  useEffect(() => {
    if (!pageActive || !tradeEnabled || promotionRun.phase === 'done') return;
    const found = getActive(adConfig, locale);
    if (!found) {
      // The operator may have withdrawn the promotion that is open.
      setPromotion(undefined);
      return;
    }
    if (found === lastShown.current) return;
    const show = () => {
      lastShown.current = found;
      setPromotion(found);
    };
    if (promotionRun.phase === 'postponed') {
      promotionRun.phase = 'done';
      show();
      return;
    }
    const timer = setTimeout(() => {
      // Meanwhile the user may have closed another promotion.
      if (promotionRun.phase === 'done') return;
      if (AccountManager.shared.expired) promotionRun.phase = 'postponed';
      else show();
    }, SHOW_DELAY_MS);
    return () => clearTimeout(timer);
  }, [adConfig, locale, pageActive, tradeEnabled]);

  const hide = useCallback(() => setPromotion(undefined), []);
  const finish = useCallback(() => {
    promotionRun.phase = 'done';
    hide();
  }, [hide]);

  // Hides the promotion while another screen is open: a notification may open one at any time.
  return { promotion: isFocused ? promotion : undefined, finish, hide };
};
