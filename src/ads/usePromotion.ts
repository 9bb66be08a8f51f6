import { useLocale } from '@kestrelvane/ui_base';
import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { AccountManager } from '../account/AccountManager';
import { useTradeEnable } from '../navigation/TradeEnableProvider';
import { usePageActive } from '../navigation/usePageActive';
import { type ActivePromotion, getActive } from '../store/adConfig';
import { useAdConfig } from '../store/adConfigSlice';

const SHOW_DELAY_MS = 200;

/**
 * Whether the promotion has been shown since the app started. Kept outside React, so that a new
 * main screen doesn't show the promotion again. "postponed": the promotion waits, because the
 * sign-in has expired or another screen is open.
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
  const { expired } = AccountManager.shared;
  const [promotion, setPromotion] = useState<ActivePromotion>();
  const [visible, setVisible] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the next effect handles a promotion just found
  useEffect(() => {
    if (!pageActive || !tradeEnabled || promotionRun.phase === 'done') return;
    if (promotion && promotionRun.phase === 'postponed') {
      promotionRun.phase = 'done';
      setVisible(true);
    } else {
      setPromotion(getActive(adConfig, locale));
    }
  }, [adConfig, locale, pageActive, tradeEnabled]);

  const showNowOrLater = useEffectEvent(() => {
    if (promotionRun.phase === 'done') return;
    if (AccountManager.shared.expired || !pageActive) promotionRun.phase = 'postponed';
    else setVisible(true);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: decides again when the sign-in changes
  useEffect(() => {
    // The timer is not cleared on purpose: when it fires, `showNowOrLater` reads the latest values.
    const mayShow = promotion && promotionRun.phase !== 'done';
    if (mayShow) setTimeout(() => showNowOrLater(), SHOW_DELAY_MS);
  }, [promotion, expired]);

  const finish = useCallback(() => {
    promotionRun.phase = 'done';
    setVisible(false);
  }, []);
  const hide = useCallback(() => setVisible(false), []);

  // Hides the promotion while another screen is open: a notification may open one at any time.
  return { promotion: visible && isFocused ? promotion : undefined, finish, hide };
};
