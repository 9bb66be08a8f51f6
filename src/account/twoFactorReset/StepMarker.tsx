/*
 * Draws the circles 1 and 2 joined by a line, and highlights the one that equals the step. It
 * keeps no state: each page passes its own fixed step.
 */
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';

/**
 * Shows which of the two steps the user has reached in the request to remove a lost authenticator.
 */
export const StepMarker = ({ step }: { step: 1 | 2 }) => {
  const styles = useStyle(createStyles);
  // For step 1, circle 1 gets the extra styles and circle 2 gets false, which React Native
  // ignores. The extra style comes last in the array so that its background replaces the one from
  // the base style.
  const circle = (number: 1 | 2) => (
    <View style={[styles.circle, number === step && styles.current]}>
      <Text style={[styles.number, number === step && styles.currentNumber]}>{number}</Text>
    </View>
  );
  // Groups the row into one element for screen readers, which read "1 / 2" instead of two separate
  // numbers.
  return (
    <View style={styles.row} accessible aria-label={`${step} / 2`}>
      {circle(1)}
      <View style={styles.line} />
      {circle(2)}
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      marginBottom: 28,
    },
    circle: {
      width: 28,
      height: 28,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 14,
      backgroundColor: colours.field,
    },
    current: { backgroundColor: theme.c_393C43_5C6068 },
    number: { fontSize: 14, fontWeight: Constants.bold, color: colours.textFaint },
    currentNumber: { color: colours.page },
    line: { width: 40, height: 1, marginHorizontal: 8, backgroundColor: colours.edge },
  });
};
