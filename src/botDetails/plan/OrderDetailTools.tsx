/*
 * Renders one figure of a bot's header, with its title above its value.
 */
import { Text } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { AutoFitText } from '../../widgets/AutoFitText';

/**
 * Called as a plain function inside a map, so the returned view needs a key. The title serves as
 * one, and titles within a column must therefore differ.
 */
const renderDetailParamItem = (
  title: string,
  value: string,
  titleColor: string,
  valueColor: string,
) => (
  <View key={title} style={styles.cell}>
    <AutoFitText style={[styles.title, { color: titleColor }]}>{title}</AutoFitText>
    <Text style={[styles.value, { color: valueColor }]}>{value}</Text>
  </View>
);

export const OrderDetailTools = { renderDetailParamItem };

const styles = StyleSheet.create({
  cell: { minHeight: 53 },
  title: { fontSize: 12, lineHeight: 16 },
  value: { marginTop: 3, fontSize: 13, lineHeight: 17, fontWeight: 'bold' },
});
