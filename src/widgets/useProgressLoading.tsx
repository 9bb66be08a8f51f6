import { showOverlay } from '@kestrelvane/quilmo_trade_ui';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useCallback, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

/** While `visible`, an overlay with a spinner covers the whole app and blocks all touches. */
export const ProgressLoadingView = ({ visible }: { visible: boolean }) => {
  useEffect(() => {
    if (!visible) return;
    // A dialog would take the focus from the field in use, and the keyboard would go and return.
    const overlay = showOverlay(<ProgressLayer />, 'nonModal');
    return () => overlay.destroy();
  }, [visible]);
  return null;
};

const ProgressLayer = () => {
  const str = useStr();
  const { colorAccent } = useTheme();
  return (
    <View style={styles.layer} role="progressbar" aria-label={str('ig_trading_loading')}>
      <ActivityIndicator size="large" color={colorAccent} />
    </View>
  );
};

/** State for a progress overlay. The page must include `render()` in its JSX. */
export function useProgressLoading() {
  const [visible, setVisible] = useState(false);
  return {
    show: useCallback(() => setVisible(true), []),
    dismiss: useCallback(() => setVisible(false), []),
    render: () => <ProgressLoadingView visible={visible} />,
  };
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#000000CC',
  },
});
