import type { VerifyCodeAction, VerifyCodeType } from '@kestrelvane/asset_lib';
import { isRecord } from '@kestrelvane/trade_lib';
import { useLocale, useStr } from '@kestrelvane/ui_base';
import { useEffect, useRef, useState } from 'react';
import { finalize, type Subscription } from 'rxjs';
import { showToast } from '../../device/nativeHelpers';
import { parseErrorTips } from '../accountErrorTips';
import { sendVerifyCode } from '../sendVerifyCode';
import type { CodeIds } from '../verifyKinds';
import type { CodeInputParams } from './CodeInputParams';

const RESEND_PAUSE_SECONDS = 60;
const TOO_SOON = -4;

/**
 * Sends verification codes again, at most one a minute. Begins with a pause, because the service
 * has just sent the first code by itself.
 */
export function useCodeSending(
  action: VerifyCodeAction,
  tokenData: CodeInputParams['tokenData'],
  onSent: (ids: CodeIds) => void,
) {
  const str = useStr();
  const locale = useLocale();
  const [isSending, setSending] = useState(false);
  const [secondsLeft, setSecondsLeft] = useState(RESEND_PAUSE_SECONDS);
  const [pausedSince, setPausedSince] = useState(Date.now);
  const request = useRef<Subscription>(undefined);

  useEffect(() => () => request.current?.unsubscribe(), []);

  useEffect(() => {
    // Computes the remaining seconds from the clock instead of counting ticks: timers stop while
    // the user looks for the code in another app.
    const timer = setInterval(() => {
      const now = Date.now();
      // Begins the pause again if the clock was set back: otherwise the pause could last for hours.
      if (now < pausedSince) return setPausedSince(now);
      const left = Math.max(0, RESEND_PAUSE_SECONDS - Math.round((now - pausedSince) / 1000));
      setSecondsLeft(left);
      if (!left) clearInterval(timer);
    }, 1000);
    return () => clearInterval(timer);
  }, [pausedSince]);

  const pause = () => {
    setSecondsLeft(RESEND_PAUSE_SECONDS);
    setPausedSince(Date.now());
  };

  const send = (channel: VerifyCodeType) => {
    setSending(true);
    request.current = sendVerifyCode(action, [channel], locale, tokenData)
      .pipe(finalize(() => setSending(false)))
      .subscribe({
        next: (ids) => {
          pause();
          onSent(ids);
        },
        error: (error: unknown) => {
          if (!isRecord(error) || error.code !== TOO_SOON) return showToast(parseErrorTips(error));
          pause();
          showToast(str('verification_code_send_too_quick'));
        },
      });
  };

  return { isSending, secondsLeft, send };
}
