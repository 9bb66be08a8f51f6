import { ProgressHUD, shieldTaps, toast } from '@kestrelvane/quilmo_trade_ui';
import type { Str } from '@kestrelvane/ui_base';
import { firstValueFrom } from 'rxjs';
import { getStore } from '../store/dispatch';
import type { FavoriteSymbol } from '../store/favoriteSymbolSlice';
import { saveFavourite, updateData } from './favouriteSymbols';

/** What a star button does: adds the pair to the favourites or removes it, and tells the user. */
export async function updateFavoriteSymbol(
  entry: FavoriteSymbol,
  add: boolean,
  str: Str,
): Promise<void> {
  const userOf = () => getStore().getState().accountInfo.userId;
  const userId = userOf();
  try {
    if (userId) {
      ProgressHUD.show();
      await firstValueFrom(saveFavourite(entry, add), { defaultValue: undefined });
    }
    // The server has it. Whoever is signed in by now has a list of their own.
    if (userOf() === userId) await updateData(entry, add);
    toast(str(add ? 'starred_success' : 'starred_unsuccess'));
  } catch {
    toast(str(add ? 'favor_failed' : 'unfavor_failed'));
  } finally {
    if (userId) ProgressHUD.dismiss();
    // The second tap of an impatient finger would take it back.
    shieldTaps();
  }
}
