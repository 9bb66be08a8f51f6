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
 * Outlives the dialog: a main screen that is drawn anew goes on where the last one stood.
 * "postponed": the user's sign-in had expired, or another screen had opened, and that comes first.
 */
export const promotionRun: { phase: 'undecided' | 'postponed' | 'done' } = { phase: 'undecided' };

/** The promotion to show now, if any, and the two ways to part with it. */
export const usePromotion = () => {
  const adConfig = useAdConfig();
  const locale = useLocale();
  const pageActive = usePageActive();
  const isFocused = useIsFocused();
  const tradeEnabled = useTradeEnable();
  const { expired } = AccountManager.shared;
  const [promotion, setPromotion] = useState<ActivePromotion>();
  const [visible, setVisible] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a promotion just found is the next effect's affair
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

  // biome-ignore lint/correctness/useExhaustiveDependencies: a change of the sign-in decides anew
  useEffect(() => {
    // Not cancelled by the next run: each one decides for itself, with the values of its end.
    if (promotion && promotionRun.phase !== 'done')
      setTimeout(() => showNowOrLater(), SHOW_DELAY_MS);
  }, [promotion, expired]);

  /** Never to be shown again in this run. */
  const finish = useCallback(() => {
    promotionRun.phase = 'done';
    setVisible(false);
  }, []);
  /** Another promotion may still come. */
  const hide = useCallback(() => setVisible(false), []);

  // A notification may open another screen while the promotion lies above this one.
  return { promotion: visible && isFocused ? promotion : undefined, finish, hide };
};
