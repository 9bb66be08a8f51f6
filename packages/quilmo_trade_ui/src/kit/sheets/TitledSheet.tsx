import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../text/Constants';
import CloseSheetButton from './CloseSheetButton';
import { SheetScrollView } from './SheetScrollView';
import SheetTitle from './SheetTitle';

/** The page of a sheet in which one press decides, or the button below it closes the sheet. */
export const TitledSheet = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <View style={styles.page}>
    <SheetScrollView style={styles.scroll}>
      <SheetTitle title={title} />
      {children}
    </SheetScrollView>
    <View style={styles.foot}>
      <CloseSheetButton />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 24 },
  scroll: { flex: 1 },
  foot: { alignItems: 'center', paddingTop: 8, paddingBottom: Constants.bottomOffset },
});
