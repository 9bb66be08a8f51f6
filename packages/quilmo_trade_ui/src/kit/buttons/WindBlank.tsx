import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

const SIZES: Readonly<Record<string, number>> = { sm: 2.5, md: 5, lg: 20 };

/** "sm", "md", "lg" or a number as text. */
interface WindBlankProps extends PropsWithChildren {
  size?: string;
}

/** A row with air above and below, its children spread over the width. */
export const WindBlank = ({ size = 'md', children }: WindBlankProps) => (
  <View style={[styles.row, { marginVertical: SIZES[size] ?? (Number(size) || 0) }]}>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    width: '100%',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
});
