import { useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View, type ViewStyle } from 'react-native';

interface SheetHandleProps {
  height: number;
  color: string;
  /** The radius of the bar's upper corners. */
  radius?: number;
}

/** The bar at the upper edge of a sheet, with a grip that shows that the sheet can be dragged. */
export const SheetHandle = ({ height, color, radius }: SheetHandleProps) => {
  const colours = useColours();
  const corners: ViewStyle = { borderTopLeftRadius: radius, borderTopRightRadius: radius };
  return (
    <View style={[styles.bar, corners, { height, backgroundColor: color }]}>
      <View style={[styles.grip, { backgroundColor: colours.edge }]} />
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { alignItems: 'center', justifyContent: 'center' },
  grip: { width: 32, height: 5, borderRadius: 11 },
});
