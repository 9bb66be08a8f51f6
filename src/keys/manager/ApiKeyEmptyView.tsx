/*
 * Stands in for the list of keys while it's empty: a picture that suits the light or dark theme,
 * and a button that leads to the choice of an exchange for a new key.
 */
import { PButton, PButtonType } from '@kestrelvane/quilmo_trade_ui';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, StyleSheet, View } from 'react-native';
import darkPicture from '../../images/keys/key_empty_dark.png';
import lightPicture from '../../images/keys/key_empty_light.png';
import { AppRouterName } from '../../navigation/routeNames';

export const ApiKeyEmptyView = () => {
  const str = useStr();
  const { isDark } = useTheme();
  // The list renders this component without passing any navigation, so it comes from the hook.
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <View style={styles.page}>
      <Image source={isDark ? darkPicture : lightPicture} style={styles.picture} />
      <PButton
        type={PButtonType.primary}
        text={str('trade_page_import')}
        onPress={() => navigation.navigate(AppRouterName.ImportKeyChooseEx)}
      />
    </View>
  );
};

/**
 * Nothing here depends on the theme, so one set of styles is created when the module loads.
 */
const styles = StyleSheet.create({
  page: { alignItems: 'center', paddingTop: 120, gap: 32 },
  picture: { width: 200, height: 140 },
});
