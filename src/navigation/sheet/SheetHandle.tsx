/*
 * Draws the rounded strip on top of a sheet, with or without a grip. Both variants share one strip
 * style, so they take up the same height.
 */
import { coloursOf, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';

export const BottomSheetHandleView = () => {
  const styles = useStyle(createStyles);
  return (
    <View style={styles.strip}>
      <View style={styles.grip} />
    </View>
  );
};

/** The empty space above a sheet that has no handle to drag. */
export const EmptyHandleView = () => <View style={useStyle(createStyles).strip} />;

/**
 * The strip's height includes its padding: 14 above the grip and 5 for the grip leave 5 below it.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    strip: {
      height: 24,
      paddingTop: 14,
      alignItems: 'center',
      backgroundColor: colours.surface,
      borderTopLeftRadius: 24,
      borderTopRightRadius: 24,
    },
    grip: { width: 32, height: 5, borderRadius: 5, backgroundColor: colours.edge },
  });
};
