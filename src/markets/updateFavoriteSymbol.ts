import { ProgressHUD, shieldToggle, toast } from '@kestrelvane/quilmo_trade_ui';
import type { Str } from '@kestrelvane/ui_base';
import { firstValueFrom } from 'rxjs';
import type { FavoriteSymbol } from '../store/AppStoreState';
import { signedInUserId } from '../store/signedInUserId';
import { addFavourite, removeFavourite, updateData } from './favouriteSymbols';

/** Handles a tap on a star: adds the pair to the favourites or removes it, and shows a toast. */
export async function updateFavoriteSymbol(
  entry: FavoriteSymbol,
  add: boolean,
  str: Str,
): Promise<void> {
  const userId = signedInUserId();
  try {
    if (userId) {
      ProgressHUD.show();
      const request = add ? addFavourite(entry) : removeFavourite(entry);
      await firstValueFrom(request, { defaultValue: undefined });
    }
    // Changes nothing on the device if another user has signed in meanwhile: they have their own
    // favourites.
    if (signedInUserId() === userId) await updateData(entry, add);
    toast(str(add ? 'starred_success' : 'starred_unsuccess'));
  } catch {
    toast(str(add ? 'favor_failed' : 'unfavor_failed'));
  } finally {
    if (userId) ProgressHUD.dismiss();
    shieldToggle();
  }
}
