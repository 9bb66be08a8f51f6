/*
 * Shows the state of the risk plan and runs the join flow. The route supplies the first status and
 * the action that joins; a status returned by that action is kept in component state and takes
 * precedence from then on. Pressing the button leads through a confirmation dialog, the join
 * action under a progress display, and a toast for the result. Picture, heading and join section
 * are all derived from the one current status, so they change together. Two link rows below open
 * further pages whatever the status is.
 */
import { type FSARiskPlanStatus, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { failureText } from '@kestrelvane/trade_processors';
import {
  coloursOf,
  type ThemeData,
  useColours,
  useStr,
  useStyle,
  useTheme,
} from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { EMPTY, filter, type Observable, switchMap } from 'rxjs';
import { TouchableOpacity } from '../../kit/buttons/TouchableOpacity';
import { TradeButton } from '../../kit/buttons/TradeButton';
import { ask } from '../../kit/dialogs/ask';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { useOneAtATime } from '../../kit/hooks/useOneAtATime';
import { openRoute } from '../../kit/host/openRoute';
import { useRouteParams } from '../../kit/host/useRouteParams';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import arrowOnDark from '../../resource/images/FSAOrder/fsa_right_arrow_black.png';
import arrowOnLight from '../../resource/images/FSAOrder/fsa_right_arrow_white.png';
import disabled from '../../resource/images/FSAOrder/fsa_risk_plan_disable_big.png';
import enabled from '../../resource/images/FSAOrder/fsa_risk_plan_enable_big.png';
import { UNKNOWN_FIGURE } from '../card/cardPriced';

interface FSARiskPlanParams {
  /**
   * Absent when the opener has no status yet; the page then looks the same as for a user who
   * hasn't joined.
   */
  riskPlanStatus?: FSARiskPlanStatus;
  /**
   * Performs the join and emits the resulting status. The page reads is_joined from that value, so
   * completing without a value shows neither success nor failure.
   */
  onJoinAction: () => Observable<FSARiskPlanStatus>;
}

interface LinkRowProps {
  title: string;
  description: string;
  onPress: () => void;
}

/**
 * A full-width row that is pressable as a whole. The arrow image is picked by theme, since each
 * picture suits only one background.
 */
const LinkRow = ({ title, description, onPress }: LinkRowProps) => {
  const { isLight } = useTheme();
  const styles = useStyle(createStyles);
  return (
    <TouchableOpacity onPress={onPress} style={styles.link} touchViewStyle={styles.wide}>
      <View style={styles.linkRow}>
        <View style={styles.linkTexts}>
          <PText style={styles.linkTitle}>{title}</PText>
          <PText style={styles.description}>{description}</PText>
        </View>
        <Image source={isLight ? arrowOnLight : arrowOnDark} style={styles.arrow} />
      </View>
    </TouchableOpacity>
  );
};

/**
 * The page of the plan that covers losses of arbitrage bots. It shows whether the user has joined
 * the plan, and lets them join.
 */
export const FSARiskPlan = () => {
  const $st = useStr();
  const styles = useStyle(createStyles);
  const { text, ground } = useColours();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { riskPlanStatus, onJoinAction } = useRouteParams<FSARiskPlanParams>();
  // Undefined until a join succeeds during this visit, so the route's status applies up to then.
  const [joinedStatus, setJoinedStatus] = useState<FSARiskPlanStatus>();
  const status = joinedStatus ?? riskPlanStatus;
  const guard = useOneAtATime();
  // The strict comparison makes a missing status or a missing flag count as not joined.
  const isJoined = status?.is_joined === true;
  // Both amounts are missing without a status. The text below replaces a missing, empty or zero
  // amount with UNKNOWN_FIGURE, so a zero never appears as a real limit.
  const { accumulative_investment: total, auto_join_investment: max } = status ?? {};

  const join = () => {
    // Serves two paths: an error of the stream, and a reply that arrives normally but doesn't
    // confirm the join.
    const showFailure = (failure: unknown) =>
      toast($st('fsa_join_risk_plan_error', { error: failureText(failure, $st) }));
    // The whole flow, dialog included, runs inside the guard, so the guard covers the time the
    // user spends deciding as well as the request. Declining is filtered out, and nothing is sent
    // or shown. If the route carries no join action, EMPTY completes the flow without a toast.
    guard(() =>
      ask({
        title: $st('fsa_join_risk_plan'),
        content: $st('fsa_join_risk_plan_warning'),
        no: $st('trade_cancel'),
        yes: $st('trade_enter'),
      }).pipe(
        filter(Boolean),
        switchMap(() => withProgress(() => onJoinAction?.() ?? EMPTY)),
      ),
    ).subscribe({
      next: (newStatus) => {
        // A reply without is_joined set to true is a failure even though the stream raised no
        // error. It goes to failureText as it is, and the earlier status stays on screen.
        if (newStatus?.is_joined !== true) {
          showFailure(newStatus);
          return;
        }
        // Stores the whole reply, which switches the picture and heading and removes the join
        // button without reopening the page.
        setJoinedStatus(newStatus);
        toast($st('fsa_join_risk_plan_success'));
      },
      error: showFailure,
    });
  };

  return (
    <ScrollView style={{ backgroundColor: ground }} contentContainerStyle={styles.page}>
      <Image source={isJoined ? enabled : disabled} style={styles.picture} />
      <PText style={[styles.heading, { color: isJoined ? '#1DB773' : text }]}>
        {$st(isJoined ? 'had_join_fsa_risk_plan' : 'no_join_fsa_risk_plan')}
      </PText>
      {!isJoined && (
        <>
          <PText style={[styles.description, styles.centred]}>
            {$st('fsa_join_risk_plan_desc', {
              total: total || UNKNOWN_FIGURE,
              max: max || UNKNOWN_FIGURE,
              max_short: max ? `${NumberCommonUtils.toFiatPrice(max)} USDT` : UNKNOWN_FIGURE,
            })}
          </PText>
          <TradeButton text={$st('button_join_now')} onPress={join} style={styles.button} />
        </>
      )}
      <LinkRow
        title={$st('fsa_risk_fund_rules')}
        description={$st('fsa_risk_fund_rules_desc')}
        onPress={() => openRoute(navigation, 'webview', { url: $st('fsa_risk_plan_link') })}
      />
      <LinkRow
        title={$st('fsa_more_kvb_title')}
        description={$st('fsa_more_kvb_title_desc')}
        onPress={() => openRoute(navigation, 'ReferralProgram')}
      />
    </ScrollView>
  );
};

/**
 * Built from the theme through useStyle, so text and field colours follow it. The bottom padding
 * adds Constants.bottomOffset to the usual 24.
 */
const createStyles = (theme: ThemeData) => {
  const { text, textSoft, field } = coloursOf(theme);
  return StyleSheet.create({
    page: {
      alignItems: 'center',
      gap: 16,
      padding: 24,
      paddingBottom: Constants.bottomOffset + 24,
    },
    picture: { width: 144, height: 168 },
    heading: { fontSize: 18, fontWeight: Constants.bold, textAlign: 'center' },
    description: { fontSize: 13, lineHeight: 19, color: textSoft },
    centred: { textAlign: 'center' },
    button: { alignSelf: 'stretch' },
    link: { alignSelf: 'stretch', padding: 14, borderRadius: 12, backgroundColor: field },
    wide: { width: '100%' },
    linkRow: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
    linkTexts: { flex: 1, gap: 2 },
    linkTitle: { fontSize: 15, color: text },
    arrow: { width: 20, height: 20 },
  });
};
