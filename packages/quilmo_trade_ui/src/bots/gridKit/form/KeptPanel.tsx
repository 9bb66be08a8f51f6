import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

interface KeptPanelProps extends Pick<BaseTradingProps, 'symbol' | 'tradeAPI'> {
  isShown: boolean;
  children: ReactNode;
}

/** Keeps a panel and all that was typed into it; each price draws only the one that is seen. */
export const KeptPanel = memo(
  ({ isShown, children }: KeptPanelProps) => (
    <View style={!isShown && styles.hidden}>{children}</View>
  ),
  (last, next) =>
    !last.isShown &&
    !next.isShown &&
    // What it holds for another pair or key has to go at once.
    last.symbol === next.symbol &&
    last.tradeAPI === next.tradeAPI,
);

const styles = StyleSheet.create({ hidden: { display: 'none' } });
