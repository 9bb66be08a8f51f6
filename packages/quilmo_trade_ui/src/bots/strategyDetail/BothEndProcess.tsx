import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';

/** A value for the left part of the bar, and one for the right part. */
type Ends<T> = readonly [T, T];

interface BothEndProcessProps {
  /** The two percentages, from 0 to 100. They add up to 100. */
  values: Ends<number>;
  color: Ends<string>;
  title: Ends<string>;
}

/** A bar in two colours that compares two percentages. */
export const BothEndProcess = ({ values, color, title }: BothEndProcessProps) => {
  const label = (end: 0 | 1) => (
    <PText style={[styles.label, { color: color[end] }]}>{`${values[end]}% ${title[end]}`}</PText>
  );
  return (
    <View>
      <View style={styles.bar}>
        <View style={{ width: `${values[0]}%`, backgroundColor: color[0] }} />
        <View style={{ width: `${values[1]}%`, backgroundColor: color[1] }} />
      </View>
      <View style={styles.labels}>
        {label(0)}
        {label(1)}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', height: 5, borderRadius: 2.5, overflow: 'hidden' },
  labels: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 5 },
  label: { fontSize: 11, lineHeight: 15, fontWeight: Constants.bold },
});
