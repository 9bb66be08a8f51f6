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

/**
 * Asks users whose bots are followed why they create or close a bot, and emits the note. Emits
 * undefined at once for all other users.
 */
export const AlertIfUserNeedSubmitText = (
  $st: Str,
  _theme: ThemeData,
  publisherList?: readonly Publisher[],
  userId?: string,
  /** What the new bot invests, in the quote coin of the pricing pair. */
  investment?: number,
  getTotalAssetUSD?: TotalAssetQuery,
  showProgressAfterwards = false,
  forCreation = true,
  pricingPair?: Pair,
): Observable<string | undefined> =>
  defer(() => {
    if (!mustGiveNote(publisherList, userId)) {
      return of(undefined);
    }
    ProgressHUD.dismiss();
    const percentRequest =
      forCreation && investment && getTotalAssetUSD && pricingPair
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
          title: $st(forCreation ? 'trade_input_note_please' : 'trade_input_note_please_close'),
          cancelName: $st('trade_skip'),
          okName: $st('trade_submit'),
          maxLength: MAX_LENGTH,
          defaultContent: percent && $st('create_order_invest_percentage', { percent }),
        }),
      ),
      tap(() => {
        if (showProgressAfterwards) ProgressHUD.show();
      }),
    );
  });
