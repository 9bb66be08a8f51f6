import { LoadingView } from '@kestrelvane/quilmo_trade_ui/src/kit/feedback/LoadingView';
import { loadForScreen } from '@kestrelvane/ui_base';
import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native-web';
import type { TradingViewProps } from '../../../src/device/TradingView';

const KlineChart = lazy(() => loadForScreen(() => import('../chart/KlineChart')));

/** The candle chart. Its library is large, so it is loaded with the first chart. */
export const TradingView = (props: TradingViewProps) => (
  <View style={[styles.box, props.style]}>
    <Suspense fallback={<LoadingView />}>
      <KlineChart {...props} />
    </Suspense>
  </View>
);

const styles = StyleSheet.create({ box: { overflow: 'hidden', pointerEvents: 'box-none' } });
