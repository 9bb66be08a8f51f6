/*
 * Draws the top of the form: a box on one side and a choice of two panels on the other. It keeps
 * no state: the chosen panel comes in as a prop and each press is reported to the parent. The box
 * shows the proposal's return, but turns into a copy button when the manual panel is open and
 * there is a proposal to copy.
 */
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import check from '../../../resource/images/check.png';
import quickInput from '../../../resource/images/icon/quick_input.png';
import type { GridPanel } from '../../gridKit/form/useGridPanel';

interface GridTradingHeaderViewProps {
  themeData: ThemeData;
  $st: Str;
  type: GridPanel;
  onTypeChanged: (type: GridPanel) => void;
  /** The past return of the grid that the service proposes. */
  title: string;
  rewardDesc: string;
  /**
   * Colours both the return and its description. The parent picks it by the sign of the return.
   */
  tintColor: string;
  /** Whether the service proposes a grid whose parameters can be copied to the manual form. */
  isSupportQuickInput: boolean;
  /**
   * Called from the copy button alone. The box with the return does not react to presses.
   */
  onTitleClicked: () => void;
}

/**
 * The top of the creation form for old grids. Shows the past return of the grid that the service
 * proposes, and lets the user choose between that grid and their own parameters.
 */
export const GridTradingHeaderView = ({
  themeData,
  $st,
  type,
  onTypeChanged,
  title,
  rewardDesc,
  tintColor,
  isSupportQuickInput,
  onTitleClicked,
}: GridTradingHeaderViewProps) => {
  const { brand, field, textSoft } = coloursOf(themeData);
  // A plain function that returns elements, not a component. A component defined here would be a
  // new type on each render, and React would mount the options again each time.
  const choice = (panel: GridPanel, name: string) => {
    // Compares with the prop, so a press changes the mark only after the parent passes the new
    // type back.
    const isChosen = panel === type;
    const color = isChosen ? brand : textSoft;
    return (
      <Pressable
        role="radio"
        aria-checked={isChosen}
        onPress={() => onTypeChanged(panel)}
        style={styles.choice}
      >
        <PText style={[styles.choiceText, isChosen && styles.chosen, { color }]}>{name}</PText>
        {isChosen && <Image source={check} style={[styles.check, { tintColor: brand }]} />}
      </Pressable>
    );
  };
  // Both variants of the box share this style, so the row keeps its layout when one replaces the
  // other. The button adds its own style after it, which overrides the centring with a row that
  // starts at the left.
  const box = [styles.box, { backgroundColor: field }];
  return (
    <View style={styles.row}>
      {type === 'manual' && isSupportQuickInput ? (
        <Pressable role="button" onPress={onTitleClicked} style={[box, styles.quickInput]}>
          <Image source={quickInput} style={[styles.icon, { tintColor: brand }]} />
          <PText style={[styles.quickInputText, { color: brand }]}>
            {$st('grid_ai_quick_input_desc')}
          </PText>
        </Pressable>
      ) : (
        <View style={box}>
          <PText style={[styles.title, { color: tintColor }]}>{title}</PText>
          <PText style={[styles.description, { color: tintColor }]}>{rewardDesc}</PText>
        </View>
      )}
      <View role="radiogroup" style={styles.choices}>
        {choice('ai', $st('trade_selector_ai_type'))}
        {choice('manual', $st('trade_selector_manual_type'))}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  box: { flex: 1, minHeight: 80, justifyContent: 'center', padding: 12, borderRadius: 12 },
  title: { fontSize: 22, fontWeight: Constants.bold },
  description: { marginTop: 4, fontSize: 12 },
  quickInput: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start' },
  icon: { width: 20, height: 20, marginRight: 8 },
  quickInputText: { flexShrink: 1, fontSize: 14, fontWeight: Constants.bold },
  choices: { minWidth: 100 },
  choice: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  choiceText: { fontSize: 14 },
  chosen: { fontWeight: Constants.bold },
  check: { width: 12, height: 9, marginLeft: 8 },
});
