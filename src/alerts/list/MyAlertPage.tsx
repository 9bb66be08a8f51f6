/*
 * Puts the pending and the sent alerts into one list of two sections, with a floating button for a
 * new alert above it. Both sections are fetched by the same stamp, which changes in three ways: at
 * once when the user pulls the list, after a pause when a row reports a deletion through
 * `keepRows`, and through `useReachedAlerts` unless such a pause is running. The ids of all rows
 * go to the shield around the list in the order in which they are displayed.
 */
import { MovedRowsShield, PButton, PullToRefresh, RowShield } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { SectionList, StyleSheet, View } from 'react-native';
import { useCloseOnSignOut } from '../../account/useCloseOnSignOut';
import { Constants } from '../../device/Constants';
import { AppRouterName } from '../../navigation/routeNames';
import { AlertStatus, type PriceAlert } from '../alertService';
import { useAlertItems } from '../useAlertItems';
import { useNotificationPermissionChecker } from '../useNotificationPermissionChecker';
import { useReachedAlerts } from '../useReachedAlerts';
import { AlertItemView } from './AlertItemView';
import { AlertListHeader } from './AlertListHeader';
import { useAlertRefresh } from './useAlertRefresh';
import { useMyAlertPageOptions } from './useMyAlertPageOptions';

/** All price alerts of the user: first pending, then sent ones. */
const MyAlertPage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const optionsOf = useMyAlertPageOptions();
  // Both lists below take this one stamp, so that an alert that has changed from pending to sent
  // is looked up on both sides in the same refresh.
  const { refreshStamp, refresh, keepRows, refreshByItself } = useAlertRefresh();
  const pending = useAlertItems(AlertStatus.pending, refreshStamp);
  const sent = useAlertItems(AlertStatus.sent, refreshStamp);
  // Gets `refreshByItself` and not `refresh`: a fetch in the middle of several deletions could
  // move the rows under the user's finger. The fetch at the end of the pause brings the change
  // anyway.
  useReachedAlerts(pending, refreshByItself);
  useCloseOnSignOut();
  useNotificationPermissionChecker();

  // A layout effect runs before the screen is painted, so the header doesn't appear without its
  // title first. It runs again when `optionsOf` changes.
  useLayoutEffect(() => {
    navigation.setOptions(optionsOf({ navigation }));
  }, [navigation, optionsOf]);

  // The default turns a list that hasn't loaded yet into no ids. For the pending ids 7 and 8 and
  // the sent id 5, `rowIds` becomes 7, 8, 'sent', 5, where 'sent' holds the place of the second
  // header.
  const idsOf = (alerts: readonly PriceAlert[] = []) => alerts.map(({ id }) => id);
  // Without the pending alerts, no row counts: the sent ones may load first, and move when the others
  // appear above them.
  const rowIds = pending ? [...idsOf(pending), 'sent', ...idsOf(sent)] : [];

  return (
    <View style={styles.page}>
      <MovedRowsShield rowIds={rowIds}>
        <SectionList
          sections={[
            { key: 'pending', data: pending ?? [] },
            { key: 'sent', data: sent ?? [] },
          ]}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item }) => (
            <>
              <AlertItemView item={item} keepRows={keepRows} />
              <RowShield />
            </>
          )}
          renderSectionHeader={({ section }) => {
            // A section without rows still has its header, which is why the header and not the
            // list shows the spinner and the note for an empty section.
            if (section.key === 'pending') return <AlertListHeader alerts={pending} />;
            // Hides the second header while both lists load, because the spinner of the first one is
            // enough.
            return pending || sent ? (
              <AlertListHeader title={str('alert_history')} alerts={sent} />
            ) : null;
          }}
          stickySectionHeadersEnabled={false}
          contentContainerStyle={styles.list}
          refreshControl={<PullToRefresh onRefresh={refresh} />}
        />
      </MovedRowsShield>
      <PButton
        text={str('add_new_alert')}
        style={styles.button}
        textStyle={styles.buttonText}
        onPress={() => navigation.navigate(AppRouterName.AddAlert)}
      />
    </View>
  );
};

export default MyAlertPage;

/**
 * Used in three places that must agree: the button's height, its radius of half that, 23, and the
 * list's bottom padding. The padding adds 16 more, so that the last row can be scrolled out from
 * under the button.
 */
const BUTTON_HEIGHT = 46;

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: { flex: 1, backgroundColor: colours.page },
    list: { paddingBottom: Constants.bottomOffset + BUTTON_HEIGHT + 16 },
    button: {
      position: 'absolute',
      bottom: Constants.bottomOffset,
      alignSelf: 'center',
      width: 220,
      height: BUTTON_HEIGHT,
      borderRadius: BUTTON_HEIGHT / 2,
      backgroundColor: colours.brand,
    },
    buttonText: { color: colours.onBrand },
  });
};
