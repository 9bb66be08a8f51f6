import { SafeDecimal } from '@kestrelvane/trade_lib';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import add from '../../resource/images/ic_add.png';
import minus from '../../resource/images/ic_minus.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';

interface StepButtonProps {
  picture: ImageSourcePropType;
  name: string;
  color?: string;
  /** The side on which the button has no neighbour, so that its touch area can be larger there. */
  freeSide: 'left' | 'right';
  onPress: () => void;
}

const StepButton = ({ picture, name, color, freeSide, onPress }: StepButtonProps) => (
  <TouchableOpacity
    onPress={onPress}
    aria-label={name}
    hitSlop={{ top: 5, bottom: 5, [freeSide]: 19 }}
    style={styles.button}
  >
    <Image source={picture} style={[styles.picture, { tintColor: color }]} />
  </TouchableOpacity>
);

interface StepBarProps {
  value: string;
  /**
   * The number of decimals. A press on plus or minus changes the last of them. Without `precision`
   * the buttons change nothing, except that minus shows 0 in an empty field.
   */
  precision?: number;
  color?: string;
  backgroundColor?: string;
  onStep: (value: string) => void;
  /**
   * Called when the user presses minus at 0 or in an empty field. The parent shows a 0, but doesn't
   * report it as a change.
   */
  showZero: () => void;
}

export const StepBar = ({
  value,
  precision,
  color,
  backgroundColor,
  onStep,
  showZero,
}: StepBarProps) => {
  const stepBy = (units: number) => {
    if (precision !== undefined) {
      const step = new SafeDecimal(10).pow(-precision).mul(units);
      onStep(new SafeDecimal(value).add(step).toFixed(precision));
    }
  };
  const decrease = () => {
    if (new SafeDecimal(value).lessThanOrEqualTo(0)) {
      showZero();
    } else {
      stepBy(-1);
    }
  };
  const increase = () => {
    if (value) {
      stepBy(1);
    }
  };
  return (
    <View style={[styles.bar, { backgroundColor }]}>
      <View style={[styles.edge, { backgroundColor: color }]} />
      <StepButton picture={minus} name="−" color={color} freeSide="left" onPress={decrease} />
      <View style={[styles.divider, { backgroundColor: color }]} />
      <StepButton picture={add} name="+" color={color} freeSide="right" onPress={increase} />
    </View>
  );
};

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', height: '100%', borderRadius: 5 },
  edge: { width: 1, height: '98%' },
  divider: { width: 1, height: '60%' },
  button: { height: '100%', justifyContent: 'center', paddingHorizontal: 8 },
  picture: { width: 10, height: 10 },
});
