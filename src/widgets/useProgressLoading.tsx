import { showOverlay } from '@kestrelvane/quilmo_trade_ui';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useCallback, useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

/** Covers the whole app with a spinner and blocks all touches while `visible` is true. */
export const ProgressLoadingView = ({ visible }: { visible: boolean }) => {
  useEffect(() => {
    if (!visible) return;
    // The overlay isn't a dialog: a dialog would take the focus from an input, so that the keyboard
    // would close and open again.
    const overlay = showOverlay(<ProgressLayer />, 'nonModal');
    return () => overlay.destroy();
  }, [visible]);
  return null;
};

export const ProgressLayer = () => {
  const str = useStr();
  const { colorAccent } = useTheme();
  return (
    <View style={styles.layer} role="progressbar" aria-label={str('ig_trading_loading')}>
      <ActivityIndicator size="large" color={colorAccent} />
    </View>
  );
};

/**
 * Returns functions that show and hide a progress overlay. The page must include `render()` in its
 * JSX.
 */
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
