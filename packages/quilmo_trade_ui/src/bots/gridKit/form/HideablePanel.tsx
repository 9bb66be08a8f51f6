import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

interface HideablePanelProps extends Pick<BaseTradingProps, 'symbol' | 'tradeAPI'> {
  isVisible: boolean;
  children: ReactNode;
}

/** Keeps a panel and all that was typed into it; each price draws only the one that is seen. */
export const HideablePanel = memo(
  ({ isVisible, children }: HideablePanelProps) => (
    <View style={!isVisible && styles.hidden}>{children}</View>
  ),
  (last, next) =>
    !last.isVisible &&
    !next.isVisible &&
    // What it holds for another pair or key has to go at once.
    last.symbol === next.symbol &&
    last.tradeAPI === next.tradeAPI,
);

const styles = StyleSheet.create({ hidden: { display: 'none' } });
