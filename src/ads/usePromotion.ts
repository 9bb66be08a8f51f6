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
 * Not React state, so that a new main screen continues where the last one stopped. "postponed": the
 * sign-in had expired or another screen had opened, and that comes first.
 */
export const promotionRun: { phase: 'undecided' | 'postponed' | 'done' } = { phase: 'undecided' };

/**
 * The promotion to show now, if any. `finish` closes it for the rest of this run, `hide` only for
 * now.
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
    // No cleanup on purpose: when the timer fires, `showNowOrLater` reads the latest values.
    const mayShow = promotion && promotionRun.phase !== 'done';
    if (mayShow) setTimeout(() => showNowOrLater(), SHOW_DELAY_MS);
  }, [promotion, expired]);

  const finish = useCallback(() => {
    promotionRun.phase = 'done';
    setVisible(false);
  }, []);
  const hide = useCallback(() => setVisible(false), []);

  // A notification may open another screen while the promotion lies above this one.
  return { promotion: visible && isFocused ? promotion : undefined, finish, hide };
};
