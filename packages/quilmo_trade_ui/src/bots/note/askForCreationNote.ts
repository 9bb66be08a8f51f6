import type { Pair } from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { AlertIfUserNeedSubmitText, type Publisher, type TotalAssetQuery } from './notePrompt';

interface NoteRequest {
  $st: Str;
  theme: ThemeData;
  publisherList?: readonly Publisher[];
  userId?: string;
  getTotalAssetUSD?: TotalAssetQuery;
  /** In the quote coin of the pricing pair. */
  investment: number;
  pricingPair: Pair;
}

/** Asks users whose bots are followed for a note on a new bot. Emits undefined for all others. */
export const askForCreationNote = (request: NoteRequest): Observable<string | undefined> => {
  const showsProgressAfterwards = false;
  const isForCreation = true;
  return AlertIfUserNeedSubmitText(
    request.$st,
    request.theme,
    request.publisherList,
    request.userId,
    request.investment,
    request.getTotalAssetUSD,
    showsProgressAfterwards,
    isForCreation,
    request.pricingPair,
  );
};
