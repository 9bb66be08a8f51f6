import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { useColours } from '@kestrelvane/ui_base';
import { type PropsWithChildren, Suspense, useEffect, useState } from 'react';
import { ScreenBoundary } from './ScreenBoundary';

/**
 * The spinner appears only after this delay. Most screens load sooner, and a spinner that flashes
 * up would only make them feel slow.
 */
const SPINNER_DELAY_MS = 300;

/** A spinner with a background, so that the page below doesn't show through. */
const SlowLoading = () => {
  const { page } = useColours();
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSlow(true), SPINNER_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return isSlow ? <LoadingView style={{ backgroundColor: page }} /> : null;
};

/** Wraps every screen: its code may still have to load, and it may fail to render. */
export const ScreenSuspense = ({ children }: PropsWithChildren) => (
  <ScreenBoundary>
    <Suspense fallback={<SlowLoading />}>{children}</Suspense>
  </ScreenBoundary>
);
