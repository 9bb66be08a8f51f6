/*
 * Tells the user that the authenticator is on and offers two ways to remove it, depending on
 * whether the user still has it. Each way is a row that opens its own page. Padding and scrolling
 * come from the surrounding page.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import arrowIcon from '../../images/icon/ic_right.png';
import safePicture from '../../images/in_safe.png';
import { AppRouterName } from '../../navigation/routeNames';
import { StateBanner } from './StateBanner';

/**
 * The first way is for users who can still produce a code, the second for those who lost the
 * authenticator. The const assertion keeps the texts as literal types, so that str can check them
 * as message IDs. The routes also serve as React keys and must therefore differ.
 */
const ways = [
  { text: 'ga_reset_tips_have_2fa', route: AppRouterName.GoogleAuthUnBind },
  { text: 'ga_reset_tips_lost_2fa', route: AppRouterName.GoogleAuthReset },
] as const;

export const SafePage = () => {
  // Translates the ways while rendering, as the list above is created once and holds just message
  // IDs.
  const str = useStr();
  const styles = useStyle(createStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <>
      <StateBanner
        picture={safePicture}
        title={str('ga_safe')}
        text={str('ga_bound_tips')}
        color="#3DBC6C"
      />
      <Text style={styles.heading} role="heading">
        {str('ga_reset_tips_title')}
      </Text>
      {ways.map(({ text, route }) => (
        <Pressable
          key={route}
          style={styles.way}
          role="button"
          onPress={() => navigation.navigate(route)}
        >
          <Text style={styles.text}>{str(text)}</Text>
          <Image source={arrowIcon} style={styles.arrow} />
        </Pressable>
      ))}
    </>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  // The rows have a minimum height instead of a fixed one, so a long translation can wrap. The
  // text fills the free width and keeps the arrow at the right edge.
  return StyleSheet.create({
    heading: {
      marginBottom: 4,
      fontSize: 16,
      lineHeight: 22,
      fontWeight: Constants.bold_600,
      color: colours.text,
    },
    way: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 56,
      marginTop: 12,
      paddingHorizontal: 16,
      borderWidth: 1,
      borderRadius: 12,
      borderColor: colours.edge,
    },
    text: { flex: 1, fontSize: 15, color: colours.text },
    arrow: { width: 16, height: 16 },
  });
};
