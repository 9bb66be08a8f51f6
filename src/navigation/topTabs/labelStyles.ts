/*
 * Sets the two fonts in which tab labels are both measured and drawn.
 */
import { StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';

const label = { lineHeight: 28, fontWeight: Constants.bold } as const;

export const labelStyles = StyleSheet.create({
  plain: { ...label, fontSize: 14 },
  focused: { ...label, fontSize: 20 },
});
