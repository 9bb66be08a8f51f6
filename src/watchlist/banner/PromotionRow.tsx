/*
 * Draws a promotion as one row: an optional icon and a title that open it, and a button that
 * closes it. The two actions are callbacks, so the row itself neither navigates nor remembers that
 * it was closed. The picture is loaded from the configured host, in a variant that fits the theme.
 */
import { Text, useStr, useTheme } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { getHostConfig } from '../../device/HostConfigManager';
import closeIcon from '../../images/watchlist/close.png';
import type { WatchlistTopBarAd } from '../../store/adConfig';
import { bannerStyles } from '../../widgets/bannerStyles';

interface PromotionRowProps {
  promotion: WatchlistTopBarAd;
  onPress: () => void;
  onClose: () => void;
}

/**
 * The two pressables are siblings, not nested, so a press on the cross can't also count as opening
 * the promotion.
 */
export const PromotionRow = ({ promotion, onPress, onClose }: PromotionRowProps) => {
  const str = useStr();
  const theme = useTheme();
  return (
    <View style={[bannerStyles.row, styles.row, { backgroundColor: theme.c_FFFFFF_26282C }]}>
      <Pressable
        style={styles.promotion}
        role="button"
        hitSlop={{ top: 4, bottom: 4 }}
        onPress={onPress}
      >
        <PromotionIcon icon={promotion.icon} />
        <Text style={[bannerStyles.text, { color: theme.c_292C33_FFFFFF }]} numberOfLines={1}>
          {promotion.title}
        </Text>
      </Pressable>
      <Pressable
        style={styles.close}
        role="button"
        aria-label={str('alert_close')}
        hitSlop={5}
        onPress={onClose}
      >
        <Image source={closeIcon} style={styles.closeIcon} tintColor={theme.c_6E727D_9AA0AA} />
      </Pressable>
    </View>
  );
};

const PromotionIcon = ({ icon }: Pick<WatchlistTopBarAd, 'icon'>) => {
  const { isDark } = useTheme();
  if (!icon) return null;
  const { name, name_dark, width, height } = icon;
  // On a dark theme, a missing or empty dark name falls back to the normal picture. The sizes
  // below use || as well, so a width of 0 becomes 20 and can't hide the icon.
  const file = (isDark && name_dark) || name;
  return (
    <Image
      source={{ uri: `${getHostConfig().configHost}/kv/ad_image/${file}` }}
      style={[styles.icon, { width: width || 20, height: height || 20 }]}
    />
  );
};

/**
 * The row gives up its vertical and right padding so that the pressables fill it. The promotion is
 * at least 36 high, and 4 points of hitSlop on either side make that 44.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: 0, paddingRight: 0 },
  promotion: { flex: 1, flexDirection: 'row', alignItems: 'center', minHeight: 36 },
  icon: { marginRight: 8 },
  close: { width: 38, height: 36, alignItems: 'center', justifyContent: 'center' },
  closeIcon: { width: 12, height: 12 },
});
