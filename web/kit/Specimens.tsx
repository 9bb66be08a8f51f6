/*
 * Lays out a scrolling list of named examples: `Specimens` is the list, and each `Specimen` in it
 * is one entry.
 */
import { PText } from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

export const Specimens = ({ children }: PropsWithChildren) => (
  <ScrollView contentContainerStyle={styles.list}>{children}</ScrollView>
);

/** Shows a UI component with its name above it. */
export const Specimen = ({ name, children }: PropsWithChildren<{ name: string }>) => {
  const theme = useTheme();
  return (
    <View>
      <PText style={[styles.name, { color: theme.colorText }]}>{name}</PText>
      {children}
    </View>
  );
};

/**
 * `list` styles the content, not the scroll view itself, so the padding scrolls along and the gap
 * separates the entries.
 */
const styles = StyleSheet.create({
  list: { padding: 16, gap: 20 },
  name: { marginBottom: 8, fontSize: 11 },
});
