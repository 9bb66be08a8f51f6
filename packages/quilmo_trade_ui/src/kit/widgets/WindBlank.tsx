import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

const SIZES: Readonly<Record<string, number>> = { sm: 2.5, md: 5, lg: 20 };

interface WindBlankProps extends PropsWithChildren {
  /** The row's vertical margin: "sm", "md", "lg", or a number of points as text. */
  size?: string;
}

/** A row with a vertical margin, whose children are spread over its width. */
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
