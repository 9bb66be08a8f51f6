import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../text/Constants';
import CloseSheetButton from './CloseSheetButton';
import { SheetScrollView } from './SheetScrollView';
import SheetTitle from './SheetTitle';

/**
 * The content of a sheet that needs no confirm button: a title, the children and a close button.
 */
export const TitledSheet = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <View style={styles.page}>
    <SheetScrollView style={styles.scroll}>
      <SheetTitle title={title} />
      {children}
    </SheetScrollView>
    <View style={styles.footer}>
      <CloseSheetButton />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  scroll: { flex: 1 },
  footer: { alignItems: 'center', paddingTop: 8, paddingBottom: Constants.bottomOffset },
});
