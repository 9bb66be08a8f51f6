import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

interface HideablePanelProps extends Pick<BaseTradingProps, 'symbol' | 'tradeAPI'> {
  isVisible: boolean;
  children: ReactNode;
}

/**
 * Keeps a hidden panel mounted, so that its inputs survive, but doesn't render it again for every
 * price.
 */
export const HideablePanel = memo(
  ({ isVisible, children }: HideablePanelProps) => (
    <View style={!isVisible && styles.hidden}>{children}</View>
  ),
  (last, next) => {
    const isStillHidden = !last.isVisible && !next.isVisible;
    // While a panel is hidden, it is rendered only for another pair or key, which empties its
    // inputs.
    const isSameForm = last.symbol === next.symbol && last.tradeAPI === next.tradeAPI;
    return isStillHidden && isSameForm;
  },
);

const styles = StyleSheet.create({ hidden: { display: 'none' } });
