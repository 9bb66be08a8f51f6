import { Text } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { usePediaStyles } from './pediaStyles';

interface PediaFactProps {
  title: string;
  /** The fact itself: a text, or a view with its own style. */
  children: ReactNode;
  /** Whether the column is twice as wide as others. */
  isWide?: boolean;
}

export const PediaFact = ({ title, children, isWide }: PediaFactProps) => {
  const styles = usePediaStyles();
  return (
    <View style={isWide ? styles.wideColumn : styles.column}>
      <Text style={styles.label} numberOfLines={1}>
        {title}
      </Text>
      {typeof children === 'string' ? <Text style={styles.value}>{children}</Text> : children}
    </View>
  );
};
