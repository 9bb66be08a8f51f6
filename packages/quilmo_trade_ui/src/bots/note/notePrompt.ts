import {
  getTradeDependencyInstance,
  NumberCommonUtils,
  type Pair,
  PRODUCT_TYPE,
  SafeDecimal,
  type Ticker,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import {
  catchError,
  defaultIfEmpty,
  defer,
  map,
  type Observable,
  of,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { askForText } from '../../kit/dialogs/ask';
import { ProgressHUD } from '../../kit/feedback/ProgressHUD';

/** A user whose bots others follow, and who may have to write notes about them. */
export interface Publisher {
  user_id: string;
  /** 1 for a publisher who is asked for notes. */
  publish_type: number;
}

export interface TotalAssets {
  ticker?: Ticker;
  /** Everything that the user owns, in USD. */
  total?: number | string;
}

export type TotalAssetQuery = (base: string, quote: string) => Observable<TotalAssets>;

const MAX_LENGTH = 200;

const mustGiveNote = (publishers: readonly Publisher[] = [], userId?: string) =>
  Boolean(userId) &&
  getTradeDependencyInstance().getProductType() === PRODUCT_TYPE.QUILMO &&
  publishers.find(({ user_id }) => user_id === userId)?.publish_type === 1;

/** How much of the user's total assets the bot invests, in per cent. */
const investedPercent = ({ ticker, total }: TotalAssets, investment: number) => {
  const worth = new SafeDecimal(total);
  if (!ticker?.fiat || !ticker.latest || worth.isZero()) {
    return undefined;
  }
  const invested = new SafeDecimal(ticker.fiat).div(ticker.latest).mul(investment);
  return NumberCommonUtils.effectiveDecimal(invested.div(worth).mul(100));
};

interface NoteRequest {
  $st: Str;
  publisherList?: readonly Publisher[];
  userId?: string;
  /** Whether to show the progress overlay again after the user has answered. */
  showsProgressAfterwards?: boolean;
}

interface CreationNoteRequest extends NoteRequest {
  /** What the new bot invests, in the quote coin of the pricing pair. */
  investment?: number;
  getTotalAssetUSD?: TotalAssetQuery;
  pricingPair?: Pair;
}

/** Emits undefined at once for users who needn't write notes. */
const askForNote = (
  titleId: string,
  request: CreationNoteRequest,
): Observable<string | undefined> =>
  defer(() => {
    const { $st, investment, getTotalAssetUSD, pricingPair } = request;
    if (!mustGiveNote(request.publisherList, request.userId)) {
      return of(undefined);
    }
    ProgressHUD.dismiss();
    const percentRequest =
      investment && getTotalAssetUSD && pricingPair
        ? getTotalAssetUSD(pricingPair.base, pricingPair.quote).pipe(
            take(1),
            map((assets) => investedPercent(assets, investment)),
            catchError(() => of(undefined)),
            defaultIfEmpty(undefined),
          )
        : of(undefined);
    return percentRequest.pipe(
      switchMap((percent) =>
        askForText({
          title: $st(titleId),
          cancelName: $st('trade_skip'),
          okName: $st('trade_submit'),
          maxLength: MAX_LENGTH,
          defaultContent: percent && $st('create_order_invest_percentage', { percent }),
        }),
      ),
      tap(() => {
        if (request.showsProgressAfterwards) ProgressHUD.show();
      }),
    );
  });

/** Asks users whose bots are followed for a note on a new bot. Emits undefined for all others. */
export const askForCreationNote = (request: CreationNoteRequest): Observable<string | undefined> =>
  askForNote('trade_input_note_please', request);

/**
 * Asks users whose bots are followed for a note on a bot that they close. Emits undefined for all
 * others.
 */
export const askForClosingNote = (request: NoteRequest): Observable<string | undefined> =>
  askForNote('trade_input_note_please_close', request);

/** `askForCreationNote` or `askForClosingNote`, with positional arguments. */
export const AlertIfUserNeedSubmitText = (
  $st: Str,
  _theme: ThemeData,
  publisherList?: readonly Publisher[],
  userId?: string,
  investment?: number,
  getTotalAssetUSD?: TotalAssetQuery,
  showsProgressAfterwards = false,
  forCreation = true,
  pricingPair?: Pair,
): Observable<string | undefined> => {
  const request = { $st, publisherList, userId, showsProgressAfterwards };
  return forCreation
    ? askForCreationNote({ ...request, investment, getTotalAssetUSD, pricingPair })
    : askForClosingNote(request);
};
