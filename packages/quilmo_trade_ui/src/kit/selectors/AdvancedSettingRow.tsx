/*
 * Shows a title and a button that asks the parent to expand or collapse the advanced fields. The
 * parent holds the state: a press sends it the opposite value and also stores that value, and the
 * stored choice comes back through the same callback.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import {
  Image,
  LayoutAnimation,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import arrowDown from '../../resource/images/icon/arrow_down.png';
import arrowUp from '../../resource/images/icon/arrow_up.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { type LocalStorageKeys, LocalStorageTool } from '../host/LocalStorageTool';
import { useRestoreChoice } from '../host/useRestoreChoice';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

interface AdvancedSettingRowProps {
  /** The key under which the app remembers whether the fields are expanded. */
  localStorageKey: LocalStorageKeys;
  isAdvanced: boolean;
  /**
   * Receives the remembered choice as well as the user's presses.
   */
  onIsAdvancedChanged: (isAdvanced: boolean) => void;
  style?: StyleProp<ViewStyle>;
}

const { linear } = LayoutAnimation.Types;
const { scaleXY } = LayoutAnimation.Properties;

/**
 * Takes 200 ms: views that appear or go are scaled, and those that stay move at an even speed.
 */
const EXPAND_ANIMATION = LayoutAnimation.create(200, linear, scaleXY);

/**
 * A row that expands and collapses the advanced fields of a form. The parent renders the fields.
 */
export const AdvancedSettingRow = ({
  localStorageKey,
  isAdvanced,
  onIsAdvancedChanged,
  style,
}: AdvancedSettingRowProps) => {
  const colours = useColours();
  const str = useStr();

  // The choice is stored as text, so the comparison turns it back into a boolean: "true" expands,
  // other text collapses.
  useRestoreChoice(localStorageKey, (text) => onIsAdvancedChanged(text === 'true'));

  const toggle = () => {
    // Must come before the change of state, because it applies to the next layout only.
    LayoutAnimation.configureNext(EXPAND_ANIMATION);
    onIsAdvancedChanged(!isAdvanced);
    // Stores the same value that the parent has just received, since `isAdvanced` here is still
    // that of the render in which the button was pressed.
    LocalStorageTool.set(localStorageKey, String(!isAdvanced));
  };

  return (
    <View style={[styles.row, style]}>
      <PText style={[styles.text, { color: colours.text }]}>{str('fas_advanced_setting')}</PText>
      <TouchableOpacity
        aria-expanded={isAdvanced}
        onPress={toggle}
        hitSlop={14}
        style={styles.fold}
      >
        <PText style={[styles.text, { color: colours.brand }]}>
          {str(isAdvanced ? 'list_hidden' : 'list_unfold')}
        </PText>
        <Image
          source={isAdvanced ? arrowUp : arrowDown}
          style={[styles.arrow, { tintColor: colours.brand }]}
        />
      </TouchableOpacity>
    </View>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
  },
  text: { fontSize: 14, fontWeight: Constants.bold },
  fold: { flexDirection: 'row', alignItems: 'center' },
  arrow: { width: 12, height: 6, marginLeft: 5 },
});
