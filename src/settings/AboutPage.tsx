/*
 * Shows the logo and the version on a coloured card, with a text of thanks below. The page keeps
 * no state: texts, version and styles are read as it renders, and its one action leads to the
 * `RuntimeState` route.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import logo from '../images/settings/about_logo.png';
import { AppRouterName } from '../navigation/routeNames';

export const AboutPage = () => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // With a version name of 2.1.0 and a version of 210 this gives "2.1.0(210)". RuntimeStatePage
  // builds its version in the same form, so the two pages agree.
  const version = `${Constants.versionName}(${Constants.version})`;
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <View style={styles.card}>
        {/* Support asks users to press and hold the logo, which opens technical details. */}
        <Pressable
          aria-label={str('app_name')}
          onLongPress={() => navigation.navigate(AppRouterName.RuntimeState)}
        >
          <Image source={logo} style={styles.logo} />
        </Pressable>
        <Text style={styles.version}>{str('about.version', { version })}</Text>
      </View>
      <Text style={styles.heading} role="heading">
        {str('about.special_thanks')}
      </Text>
      <Text style={styles.text}>{str('about.thanks_content', { appname: str('app_name') })}</Text>
    </ScrollView>
  );
};

export default AboutPage;

/**
 * This constant may stand below the component because the component reads it only when it renders,
 * after the whole module has run. `onBrand` is for text on the card, whose background is `brand`;
 * the other two text colours are for text on the page itself.
 */
const createStyles = (theme: ThemeData) => {
  const { brand, onBrand, text, textSoft } = coloursOf(theme);
  return StyleSheet.create({
    page: { paddingHorizontal: 16, paddingTop: 12, paddingBottom: Constants.bottomOffset },
    card: {
      height: 200,
      gap: 16,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 16,
      backgroundColor: brand,
    },
    logo: { width: 80, height: 80 },
    version: { fontSize: 15, lineHeight: 21, color: onBrand },
    heading: {
      marginTop: 28,
      marginBottom: 8,
      fontSize: 17,
      lineHeight: 24,
      fontWeight: Constants.bold,
      color: text,
    },
    text: { fontSize: 14, lineHeight: 21, color: textSoft },
  });
};
