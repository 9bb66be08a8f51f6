import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { type PropsWithChildren, Suspense, useEffect, useState } from 'react';
import { ScreenBoundary } from './ScreenBoundary';

/** Most screens come at once: a spinner that flashes would only make them feel slow. */
const PATIENCE_MS = 300;

const SlowLoading = () => {
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSlow(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return isSlow ? <LoadingView /> : null;
};

/** Around every screen: most are loaded when they are first opened, and each may fail. */
export const ScreenSuspense = ({ children }: PropsWithChildren) => (
  <ScreenBoundary>
    <Suspense fallback={<SlowLoading />}>{children}</Suspense>
  </ScreenBoundary>
);
