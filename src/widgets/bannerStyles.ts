/*
 * Holds the styles of a banner: a rounded row whose text fills the width left over.
 */
import { StyleSheet } from 'react-native';

export const bannerStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 36,
    marginHorizontal: 16,
    marginBottom: 4,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 8,
  },
  text: { flex: 1, fontSize: 12 },
});
