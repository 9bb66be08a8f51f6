/*
 * Takes the place of the rows while there are none to show, in one of two states. While the
 * favourites are loading, it shows nothing at first, and a message once that takes long. When they
 * are loaded but empty, it shows a picture and a button that opens the search.
 */
import { useIsLate } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import picture from '../../images/watchlist/empty.png';
import { AppRouterName } from '../../navigation/routeNames';
import { useRowStyles } from '../rowStyles';

export const PicksEmptyView = ({ loading }: { loading: boolean }) => {
  const str = useStr();
  const shared = useRowStyles();
  const { colorAccent } = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // This hook and those above it must stay before the early return, so that they run in the same
  // order whether `loading` is set or not.
  const isLate = useIsLate(loading);
  if (loading) {
    // Until the loading is late, this returns `false`, which React renders as nothing.
    return isLate && <Text style={[shared.footer, styles.late]}>{str('loading_takes_long')}</Text>;
  }
  return (
    <View style={styles.container}>
      <Image source={picture} style={styles.picture} resizeMode="contain" />
      <Pressable
        style={[styles.button, { backgroundColor: colorAccent }]}
        role="button"
        onPress={() => navigation.navigate(AppRouterName.Search)}
      >
        <Text style={styles.label}>{str('button_add_favorite_coin')}</Text>
      </Pressable>
    </View>
  );
};

/**
 * The picture and the button scale with the screen: at a width of 400, the picture is 200 by 112
 * and the button at least 200 wide.
 */
const { screenWidth } = Constants;

const styles = StyleSheet.create({
  // Leaves room for the disc that shows that the list is being refreshed.
  late: { marginTop: 72 },
  container: { marginTop: 100, alignItems: 'center' },
  picture: { width: screenWidth * 0.5, height: screenWidth * 0.28 },
  button: {
    minWidth: screenWidth * 0.5,
    height: 46,
    marginTop: 36,
    paddingHorizontal: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
  },
  label: { fontSize: 16, fontWeight: Constants.bold, color: '#FFFFFF' },
});
