/*
 * Shows a picture with a heading and a text centred below it, for both the bound and the unbound
 * state of the authenticator.
 */
import { Text } from '@kestrelvane/ui_base';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';

interface StateBannerProps {
  picture: ImageSourcePropType;
  title: string;
  text: string;
  /**
   * Applies to title and text, and comes last in their styles so that it wins.
   */
  color: string;
}

export const StateBanner = ({ picture, title, text, color }: StateBannerProps) => (
  <View style={styles.banner}>
    <Image source={picture} style={styles.picture} />
    <Text style={[styles.title, { color }]} role="heading">
      {title}
    </Text>
    <Text style={[styles.text, { color }]}>{text}</Text>
  </View>
);

/**
 * Has no colours, so no theme is needed here.
 */
const styles = StyleSheet.create({
  banner: { alignItems: 'center', marginBottom: 40 },
  picture: { width: 120, height: 120, marginBottom: 20 },
  title: { fontSize: 22, lineHeight: 30, fontWeight: Constants.bold_600 },
  text: { marginTop: 8, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
