/*
 * Turns the promotion that usePromotion provides into an overlay, and draws nothing in its own
 * place. The hook decides when there is something to show; the effect opens the overlay and
 * destroys it when the promotion changes or goes away, or when this component unmounts.
 */
import { showOverlay } from '@kestrelvane/quilmo_trade_ui';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { AppRouterName } from '../navigation/routeNames';
import type { ActivePromotion } from '../store/adConfig';
import { openOutside } from '../web/openOutside';
import { PromotionPicture } from './PromotionPicture';
import { usePromotion } from './usePromotion';

/**
 * Shows the operator's current promotion above the main screen, at most once until the app is
 * restarted.
 */
export const ActiveDialog = () => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { promotion, finish, hide } = usePromotion();

  useEffect(() => {
    if (!promotion) return;
    const dialog = showOverlay(
      <PromotionPicture
        picture={promotion.img ?? ''}
        onOpen={() => {
          // Marks the promotion as done before another screen opens, so that it doesn't come back
          // when the user returns.
          finish();
          openPromotion(promotion, (url) => navigation.navigate(AppRouterName.Web, { url }));
        }}
        onClose={finish}
        onDismiss={hide}
      />,
    );
    return () => dialog.destroy();
  }, [promotion, finish, hide, navigation]);

  return null;
};

/**
 * A missing type counts as 0, which opens the address inside the app just as 1 does; 2 hands it to
 * openOutside.
 */
const openPromotion = ({ type = 0, url }: ActivePromotion, openInside: (url: string) => void) => {
  const address = url ?? '';
  if (type === 0 || type === 1) openInside(address);
  if (type === 2) openOutside(address);
};
