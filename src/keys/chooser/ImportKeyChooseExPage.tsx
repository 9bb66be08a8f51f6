/*
 * Lets the user pick the exchange to add, in two sections: main exchanges and others. A press on a
 * row ends in `choose`, which takes one of two paths. The operator's own exchange needs no API
 * key, so its account is added right here through `addOperatorAccount`. Any other exchange opens
 * the import form, which is told the page to return to.
 */
import { toast, useOneAtATime, useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeID } from '@kestrelvane/trade_lib';
import { Text, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { SectionList, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import { mainExchanges, otherExchanges } from '../../markets/exchangeLists';
import { AppRouterName } from '../../navigation/routeNames';
import { useAccountInfo } from '../../store/accountSlice';
import { addOperatorAccount } from './addOperatorAccount';
import { ExchangeItemView } from './ExchangeItemView';
import { KeyChooseHeader } from './KeyChooseHeader';

/**
 * The titles are ids of texts, translated when the heading is drawn. Each section carries its own
 * top margin, because the headings share one style.
 */
const sections = [
  { title: 'recommendation_list', data: mainExchanges, marginTop: 20 },
  { title: 'link_button_expand', data: otherExchanges, marginTop: 30 },
];

interface ImportKeyChooseExParams {
  /** The page to return to after the import. */
  fromPage: AppRouterName;
}

export const ImportKeyChooseExPage = () => {
  const str = useStr();
  const { colorTextAccent } = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { fromPage } = useRouteParams<ImportKeyChooseExParams>();
  const { userId } = useAccountInfo();
  const guard = useOneAtATime();

  const addOwnExchange = () => {
    // The account is stored under a flag for each user, so nothing can be added without a user id.
    if (!userId) return;
    guard(() => addOperatorAccount(userId)).subscribe((isAdded) => {
      // Goes back only if the user hasn't left this page meanwhile.
      if (isAdded && navigation.isFocused()) navigation.goBack();
      // The message appears even if the user has left the page. When the account was in the list
      // before, `isAdded` is false: the page then stays open and the message tells of the
      // conflict.
      toast(str(isAdded ? 'apikey_import_success' : 'quilmo_import_conflict'));
    });
  };

  const choose = (exchange: string) => {
    // This check must come before the navigation, or the user would land on a form for a key that
    // this exchange doesn't need.
    if (exchange === ExchangeID.QUILMOV2) addOwnExchange();
    else navigation.navigate(AppRouterName.ImportKey, { exchange, fromPage });
  };

  return (
    <SectionList
      sections={sections}
      keyExtractor={(exchange) => exchange}
      stickySectionHeadersEnabled={false}
      contentContainerStyle={styles.list}
      ListHeaderComponent={KeyChooseHeader}
      renderSectionHeader={({ section: { title, marginTop } }) => (
        <Text style={[styles.heading, { marginTop, color: colorTextAccent }]} role="heading">
          {str(title)}
        </Text>
      )}
      renderItem={({ item }) => <ExchangeItemView exchange={item} onPress={choose} />}
    />
  );
};

export default ImportKeyChooseExPage;

const styles = StyleSheet.create({
  list: { paddingHorizontal: 15, paddingTop: 10, paddingBottom: Constants.bottomOffset },
  heading: { fontSize: 15, lineHeight: 21, fontWeight: Constants.bold },
});
