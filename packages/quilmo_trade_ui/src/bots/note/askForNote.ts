import type { Pair } from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { AlertIfUserNeedSubmitText, type Publisher, type TotalAssetQuery } from './notePrompt';

interface NoteRequest {
  $st: Str;
  theme: ThemeData;
  publisherList?: readonly Publisher[];
  userId?: string;
}

interface CreationNoteRequest extends NoteRequest {
  getTotalAssetUSD?: TotalAssetQuery;
  /** The bot's investment, in the quote coin of the pricing pair. */
  investment?: number;
  pricingPair?: Pair;
  showsProgressAfterwards?: boolean;
}

/** Asks users whose bots are followed for a note on a new bot. Emits undefined for all others. */
export const askForCreationNote = ({
  showsProgressAfterwards = false,
  ...request
}: CreationNoteRequest): Observable<string | undefined> => {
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

/**
 * Asks users whose bots are followed for a note on a bot that they close. Emits undefined for all
 * others.
 */
export const askForClosingNote = (request: NoteRequest): Observable<string | undefined> => {
  const investment = undefined;
  const getTotalAssetUSD = undefined;
  const showsProgressAfterwards = false;
  const isForCreation = false;
  return AlertIfUserNeedSubmitText(
    request.$st,
    request.theme,
    request.publisherList,
    request.userId,
    investment,
    getTotalAssetUSD,
    showsProgressAfterwards,
    isForCreation,
  );
};
