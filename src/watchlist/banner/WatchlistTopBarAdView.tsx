/*
 * Chooses the row for a banner by its kind and connects a promotion's presses to navigation and
 * closing.
 */
import { shieldTaps } from '@kestrelvane/quilmo_trade_ui';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { ExpiredKeyRow } from '../../keys/ExpiredKeyRow';
import { AppRouterName } from '../../navigation/routeNames';
import { PromotionRow } from './PromotionRow';
import type { Banner } from './useWatchlistBanner';

/** A banner above the lists: a promotion, or a warning about an expired key. */
export const WatchlistTopBarAdView = ({ banner }: { banner: Banner }) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  if (banner.kind === 'expiredKey') return <ExpiredKeyRow keyInfo={banner.keyInfo} />;
  const { promotion, close } = banner;
  return (
    <PromotionRow
      promotion={promotion}
      onPress={() => {
        // A promotion without an address still shows, but pressing it does nothing.
        if (promotion.url) navigation.navigate(AppRouterName.Web, { url: promotion.url });
      }}
      onClose={() => {
        // Comes before close(), which removes the banner and lets the tabs move up to where the
        // finger just was.
        shieldTaps();
        close();
      }}
    />
  );
};
