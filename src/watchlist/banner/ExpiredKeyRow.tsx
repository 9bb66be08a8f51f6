/*
 * Draws a pressable red warning that the key of an exchange has expired, with the exchange's
 * display name in the text. The caller decides what a press does.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet } from 'react-native';
import { Constants } from '../../device/Constants';
import arrowIcon from '../../images/watchlist/arrow.png';
import warningIcon from '../../images/watchlist/warning.png';
import { ExchangeDisplay } from '../../markets/ExchangeDisplay';
import { AutoFitText } from '../../widgets/AutoFitText';
import { bannerStyles } from './bannerStyles';

/**
 * Must stay in the six-digit form, because the backgrounds append two hex digits of opacity: 33 is
 * 51 of 255, or 20%, on dark themes, and 1A is 26 of 255, about 10%, on light ones.
 */
const WARNING_RED = '#F04848';

interface ExpiredKeyRowProps {
  /**
   * The identifier of the exchange, not the text to show; ExchangeDisplay converts it.
   */
  exchange: string;
  onPress: () => void;
}

export const ExpiredKeyRow = ({ exchange, onPress }: ExpiredKeyRowProps) => {
  const str = useStr();
  const { isDark } = useTheme();
  return (
    <Pressable
      style={[bannerStyles.row, isDark ? styles.onDark : styles.onLight]}
      accessibilityRole="button"
      hitSlop={{ top: 4, bottom: 4 }}
      onPress={onPress}
    >
      <Image source={warningIcon} style={styles.warning} />
      <AutoFitText style={[bannerStyles.text, styles.text]}>
        {str('api_key_expired', { exchange: ExchangeDisplay.display(exchange) })}
      </AutoFitText>
      <Image source={arrowIcon} style={styles.arrow} />
    </Pressable>
  );
};

const styles = StyleSheet.create({
  onDark: { backgroundColor: `${WARNING_RED}33` },
  onLight: { backgroundColor: `${WARNING_RED}1A` },
  warning: { width: 16, height: 16, marginRight: 8 },
  text: { fontWeight: Constants.bold, color: WARNING_RED },
  arrow: { width: 12, height: 12, marginLeft: 8 },
});
