/*
 * Shows the top row of the bot menu, with a logo that acts as its heading and a button that calls
 * `close`.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import closeIcon from '../../../images/icon/close_circle.png';
import logo from '../../../images/logo_banner.png';
import logoDark from '../../../images/logo_banner_dark.png';

export const BotMenuHeader = ({ close }: { close: () => void }) => {
  const str = useStr();
  const { isDark } = useTheme();
  // The logo and the close icon contain no text, so their labels give screen readers something to
  // announce.
  return (
    <View style={styles.row}>
      <Image
        source={isDark ? logoDark : logo}
        style={styles.logo}
        accessible
        role="heading"
        aria-label={str('create_new_bot')}
      />
      <Pressable style={styles.close} role="button" aria-label={str('alert_close')} onPress={close}>
        <Image source={closeIcon} style={styles.closeIcon} />
      </Pressable>
    </View>
  );
};

/**
 * No style here depends on the theme, so one sheet is created when the module loads. The touch
 * area of 54 × 48 is larger than the icon of 24 × 24 inside it.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 48,
    paddingLeft: 15,
  },
  logo: { width: 118, height: 25 },
  close: { width: 54, height: 48, alignItems: 'center', justifyContent: 'center' },
  closeIcon: { width: 24, height: 24 },
});
