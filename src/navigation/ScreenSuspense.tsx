import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { type PropsWithChildren, Suspense, useEffect, useState } from 'react';
import { ScreenBoundary } from './ScreenBoundary';

/** Most screens come at once: a spinner that flashes would only make them feel slow. */
const SPINNER_DELAY_MS = 300;

/** Covers the page below, which a screen without a ground of its own would let through. */
const SlowLoading = () => {
  const { c_FFFFFF_000000: backgroundColor } = useTheme();
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSlow(true), SPINNER_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  return isSlow ? <LoadingView style={{ backgroundColor }} /> : null;
};

/** Around every screen: most are loaded when they are first opened, and each may fail. */
export const ScreenSuspense = ({ children }: PropsWithChildren) => (
  <ScreenBoundary>
    <Suspense fallback={<SlowLoading />}>{children}</Suspense>
  </ScreenBoundary>
);
