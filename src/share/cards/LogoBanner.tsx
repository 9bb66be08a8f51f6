/*
 * Draws the logo that suits the theme in a fixed box of 134 by 28 points, without distorting it.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { Image } from 'react-native';
import logo from '../../images/logo_banner.png';
import logoInDark from '../../images/logo_banner_dark.png';

export const LogoBanner = () => {
  const { isDark } = useTheme();
  return (
    <Image
      source={isDark ? logoInDark : logo}
      style={{ width: 134, height: 28 }}
      resizeMode="contain"
    />
  );
};
