/*
 * Draws a fixed card with a picture and two texts, which `ImportKeyChooseExPage` places above its
 * list of exchanges. It has no state and reacts only to the theme and language.
 */
import { Text, useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import safetyPicture from '../../images/key_safety.png';

/** Tells the user how safely the app stores API keys. */
export const KeyChooseHeader = () => {
  const str = useStr();
  const { isDark } = useTheme();
  // Title and content share this colour, which must suit the background chosen by the same flag.
  const text = isDark ? styles.textOnDark : styles.textOnLight;
  return (
    <View style={[styles.card, isDark ? styles.dark : styles.light]}>
      <Image source={safetyPicture} style={styles.picture} />
      <View style={styles.texts}>
        <Text style={[styles.title, text]}>{str('about_our_safety')}</Text>
        <Text style={[styles.content, text]}>{str('binding_success_text')}</Text>
      </View>
    </View>
  );
};

/**
 * The light background is the colour of the light theme's text with an alpha of 1A, which is 26 of
 * 255 or about 10 %.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', padding: 12, borderRadius: 12 },
  dark: { backgroundColor: '#1A1C1F' },
  light: { backgroundColor: '#00B09B1A' },
  picture: { width: 71, height: 71 },
  texts: { flex: 1, marginLeft: 12, gap: 5 },
  textOnDark: { color: '#FFFFFF' },
  textOnLight: { color: '#00B09B' },
  title: { fontSize: 15, lineHeight: 20, fontWeight: Constants.bold },
  content: { fontSize: 11, lineHeight: 15 },
});
