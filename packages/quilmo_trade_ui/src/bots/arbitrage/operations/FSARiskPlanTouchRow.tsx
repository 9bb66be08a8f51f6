import type { FSARiskPlanStatus } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { hasRoute } from '../../../kit/host/hasRoute';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { DashLine } from '../../../kit/text/DashLine';
import { PText } from '../../../kit/text/PText';
import disabled from '../../../resource/images/FSAOrder/fsa_risk_plan_disable.png';
import enabled from '../../../resource/images/FSAOrder/fsa_risk_plan_enable.png';

interface FSARiskPlanTouchRowProps {
  fsaRiskStatus?: FSARiskPlanStatus;
  navigation: NavigationProp<ParamListBase>;
}

const WEB_PAGE = 'webview';
/** The duration of the sheet's closing animation. The page with the rules opens after it. */
const SHEET_CLOSING_MS = 500;

/** Shows whether the user has joined the plan that covers losses. A press opens its rules. */
export const FSARiskPlanTouchRow = ({ fsaRiskStatus, navigation }: FSARiskPlanTouchRowProps) => {
  const $st = useStr();
  const { text, surface } = useColours();
  const sheet = useAppSheet();
  if (!fsaRiskStatus) return null;

  const isJoined = fsaRiskStatus.is_joined === true;
  const openRules = () => {
    if (!hasRoute(navigation, WEB_PAGE)) return;
    sheet.dismissAll();
    const url = $st('fsa_risk_plan_link');
    setTimeout(() => navigation.navigate(WEB_PAGE, { url }), SHEET_CLOSING_MS);
  };
  return (
    <View style={styles.row}>
      <Image source={isJoined ? enabled : disabled} style={styles.icon} />
      <TouchableOpacity onPress={openRules} hitSlop={12} touchViewStyle={styles.link}>
        <PText style={[styles.text, { color: text }]}>
          {$st(isJoined ? 'had_join_fsa_risk_plan' : 'no_join_fsa_risk_plan')}
        </PText>
        <View style={styles.line}>
          <DashLine lineWidth={1} color={text} backgroundColor={surface} />
        </View>
      </TouchableOpacity>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 15, height: 15 },
  text: { fontSize: 13, lineHeight: 18 },
  link: { flexDirection: 'column', alignItems: 'stretch' },
  // Cancels the margins of `DashLine`, so that the line is as long as the text.
  line: { marginHorizontal: -12 },
});
