import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

interface HideablePanelProps extends Pick<BaseTradingProps, 'symbol' | 'tradeAPI'> {
  isVisible: boolean;
  children: ReactNode;
}

/**
 * A part of a form that can be hidden. While it is hidden, it stays mounted, so that its inputs
 * survive, but new prices don't render it.
 */
export const HideablePanel = memo(
  ({ isVisible, children }: HideablePanelProps) => (
    <View style={!isVisible && styles.hidden}>{children}</View>
  ),
  (last, next) => {
    const isStillHidden = !last.isVisible && !next.isVisible;
    // Renders a hidden panel again only when the pair or the API key changes, because that empties
    // the panel's inputs.
    const isSameForm = last.symbol === next.symbol && last.tradeAPI === next.tradeAPI;
    return isStillHidden && isSameForm;
  },
);

const styles = StyleSheet.create({ hidden: { display: 'none' } });
