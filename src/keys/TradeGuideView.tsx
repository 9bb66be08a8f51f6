/*
 * Fills a page with a card that advertises automatic trading and has one button to get started.
 * The button leads to the import of a key or to the sign-in, depending on the account in the
 * store. Sizes derive from the screen, and colours from the theme through `createStyles`.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import logo from '../images/logo_banner.png';
import logoInDark from '../images/logo_banner_dark.png';
import arrows from '../images/manual/guide_arrows.png';
import freeBadge from '../images/manual/guide_free.png';
import robot from '../images/manual/guide_robot.png';
import { AppRouterName } from '../navigation/routeNames';
import { useAccountInfo } from '../store/accountSlice';

/**
 * Read once when the module loads, so the sizes below do not follow a later change of the screen
 * size.
 */
const { screenWidth, screenHeight } = Constants;
/**
 * Chooses the picture and the card's outer margin. A height of exactly 700 still counts as short.
 */
const isTallScreen = screenHeight > 700;

/** Invites users without an API key to import one, or to sign in first. */
export const TradeGuideView = () => {
  const str = useStr();
  const { isLight } = useTheme();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { userId } = useAccountInfo();
  // Without a `userId` the button opens the sign-in, because a key is imported for an account. The
  // scroll view keeps the button reachable when the content is taller than the card.
  return (
    <ScrollView style={styles.card} contentContainerStyle={styles.content}>
      <Image source={isLight ? logo : logoInDark} style={styles.logo} resizeMode="contain" />
      <Image source={isTallScreen ? robot : arrows} style={styles.picture} resizeMode="contain" />
      <View>
        <View style={styles.row}>
          <Text style={styles.large}>{str('week_hour')}</Text>
          <Image source={freeBadge} style={styles.free} />
        </View>
        <Text style={styles.large}>{str('automatic_trading_robot')}</Text>
        <Text style={styles.large}>{str('annual_earnings')}</Text>
        <Text style={styles.small}>{str('deal_easy')}</Text>
        <Pressable
          role="button"
          style={styles.button}
          onPress={() =>
            navigation.navigate(userId ? AppRouterName.ImportKeyChooseEx : AppRouterName.SignIn)
          }
        >
          <Text style={styles.buttonText}>{str('start_now')}</Text>
        </Pressable>
      </View>
    </ScrollView>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // On a screen 390 wide this gives about 158, and the logo's height is a fifth of that, about 32.
  const logoWidth = screenWidth / 2.2 - 19;
  // The button's width leaves out 74: the card's margin of 12 and the content's padding of 25, on
  // both sides. On a screen 390 wide it is 316. Change these numbers together, or the button no
  // longer fits the content. `flexGrow` lets the content fill a tall card, where the free space
  // goes between its three parts.
  return StyleSheet.create({
    card: {
      flex: 1,
      marginVertical: isTallScreen ? 34 : 12,
      marginHorizontal: 12,
      borderRadius: 16,
      backgroundColor: colours.surface,
    },
    content: { flexGrow: 1, justifyContent: 'space-between', gap: 16, padding: 25 },
    logo: { width: logoWidth, height: logoWidth / 5 },
    picture: {
      alignSelf: 'flex-end',
      width: screenWidth / 1.6 - 24,
      height: screenHeight / 4.1,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    free: { width: 52, height: 33 },
    large: { fontSize: 24, lineHeight: 34, fontWeight: Constants.bold, color: colours.text },
    small: { marginTop: 6, fontSize: 14, color: colours.textSoft },
    button: {
      alignSelf: 'center',
      width: screenWidth - 74,
      height: 46,
      marginTop: 24,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 23,
      backgroundColor: colours.brand,
    },
    buttonText: { fontSize: 16, fontWeight: Constants.bold, color: colours.onBrand },
  });
};
