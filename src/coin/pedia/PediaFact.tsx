import { Text } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { usePediaStyles } from './pediaStyles';

interface PediaFactProps {
  title: string;
  /** A text, or a view that is drawn as it is. */
  children: ReactNode;
  /** Takes the place of two columns. */
  isWide?: boolean;
}

/** One fact about the coin, below its name. */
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
