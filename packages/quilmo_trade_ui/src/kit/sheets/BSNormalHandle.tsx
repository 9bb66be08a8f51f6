import { StyleSheet, View } from 'react-native';

/** The drag handle of a sheet, in colours that are the same in every theme. */
export const BSNormalHandle = () => (
  <View style={styles.bar}>
    <View style={styles.grip} />
  </View>
);

const styles = StyleSheet.create({
  bar: {
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopLeftRadius: 25,
    borderTopRightRadius: 25,
    borderBottomWidth: 1,
    borderBottomColor: '#fff',
  },
  grip: { width: 34, height: 5, borderRadius: 2.5, backgroundColor: '#DFE2E5' },
});
