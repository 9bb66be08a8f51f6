/*
 * Renders a tappable warning row for one expired API key. The exchange in `keyInfo` fills the
 * message, and the whole `keyInfo` goes to the update page as a route parameter. One colour is
 * used for the text, the arrow and, made translucent, the background.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Constants } from '../device/Constants';
import arrowIcon from '../images/watchlist/arrow.png';
import warningIcon from '../images/watchlist/warning.png';
import { ExchangeDisplay } from '../markets/ExchangeDisplay';
import { AppRouterName } from '../navigation/routeNames';
import type { KeyInfo } from '../store/AppStoreState';
import { AutoFitText } from '../widgets/AutoFitText';
import { bannerStyles } from '../widgets/bannerStyles';

interface ExpiredKeyRowProps {
  keyInfo: KeyInfo;
  /** Colour of text and icon. A parameter, because each page has its own red. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * Warns that an exchange no longer accepts an API key. A tap opens the page that replaces the key.
 */
export const ExpiredKeyRow = ({ keyInfo, color = '#F04848', style }: ExpiredKeyRowProps) => {
  const str = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { isDark } = useTheme();
  // The two digits added to `color` are its opacity: '33' is 20% for the dark theme and '1A' about
  // 10% for the light one, so #F04848 becomes #F0484833. `color` must therefore be written as #
  // and six digits. `style` comes last so that a page can override the row's own layout.
  return (
    <Pressable
      style={[bannerStyles.row, { backgroundColor: color + (isDark ? '33' : '1A') }, style]}
      role="button"
      hitSlop={{ top: 4, bottom: 4 }}
      onPress={() => navigation.navigate(AppRouterName.UpdateKey, { keyInfo })}
    >
      <Image source={warningIcon} style={styles.warning} />
      <AutoFitText style={[bannerStyles.text, styles.text, { color }]}>
        {str('api_key_expired', { exchange: ExchangeDisplay.display(keyInfo.exchange) })}
      </AutoFitText>
      <Image source={arrowIcon} style={styles.arrow} tintColor={color} />
    </Pressable>
  );
};

const styles = StyleSheet.create({
  warning: { width: 16, height: 16, marginRight: 8 },
  text: { fontWeight: Constants.bold },
  arrow: { width: 12, height: 12, marginLeft: 8 },
});
