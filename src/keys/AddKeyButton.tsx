/*
 * Renders a header icon that opens the choice of exchange for importing a key. It passes
 * `fromPage` along, which names the key list as the page to go to afterwards.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet } from 'react-native';
import addIcon from '../images/icon/ic_add.png';
import { AppRouterName } from '../navigation/routeNames';

/**
 * A header button that starts the import of an API key. After the import, the list of keys opens.
 */
export const AddKeyButton = () => {
  const str = useStr();
  const { colorTextAccent } = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // The button holds just an image, so `aria-label` gives it its name for screen readers. The icon
  // is tinted with the accent colour of the theme.
  return (
    <Pressable
      style={styles.add}
      role="button"
      aria-label={str('trade_page_import')}
      onPress={() =>
        navigation.navigate(AppRouterName.ImportKeyChooseEx, {
          fromPage: AppRouterName.ApiKeyManager,
        })
      }
    >
      <Image source={addIcon} style={styles.icon} tintColor={colorTextAccent} />
    </Pressable>
  );
};

const styles = StyleSheet.create({
  add: { width: 56, height: 46, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 28, height: 28 },
});
