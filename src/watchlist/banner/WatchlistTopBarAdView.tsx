import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { ExpiredKeyRow } from '../../keys/ExpiredKeyRow';
import { AppRouterName } from '../../navigation/routeNames';
import { PromotionRow } from './PromotionRow';
import { useWatchlistBanner } from './useWatchlistBanner';

/** A banner above the lists: a promotion, or a warning about an expired key. */
export const WatchlistTopBarAdView = () => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const banner = useWatchlistBanner();
  if (!banner) return null;
  if (banner.kind === 'expiredKey') return <ExpiredKeyRow keyInfo={banner.keyInfo} />;
  const { promotion, close } = banner;
  return (
    <PromotionRow
      promotion={promotion}
      onPress={() => navigation.navigate(AppRouterName.Web, { url: promotion.url })}
      onClose={close}
    />
  );
};
