/*
 * Draws the title of a sheet, centred in a row of fixed height and marked as a heading for screen
 * readers.
 */
import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

interface SheetTitleProps {
  title: string;
  /**
   * Replaces the theme's text colour; without it the title follows the theme.
   */
  textColor?: string;
}

const SheetTitle = ({ title, textColor }: SheetTitleProps) => {
  const colours = useColours();
  return (
    <View style={styles.row}>
      <PText role="heading" style={[styles.text, { color: textColor ?? colours.text }]}>
        {title}
      </PText>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { height: 60, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 20, lineHeight: 28, fontWeight: Constants.bold },
});

export default SheetTitle;
