import {
  type CreateOrderRequest,
  NumberCommonUtils,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { map } from 'rxjs';

type WrappedQueries = Pick<
  TradeAPIImpl,
  'createOrderObservable' | 'requestStrategyScores' | 'requestGridProPairsBearishRatio'
>;

/** One key's trade API, as the pages of strategies ask it. */
export class TradeLibWrapper {
  constructor(readonly api: WrappedQueries) {}

  /** Each subscription creates an order. */
  createOrder(request: CreateOrderRequest) {
    return this.api.createOrderObservable(request, undefined);
  }

  queryStrategyScores() {
    return requestWithRetry(() => this.api.requestStrategyScores());
  }

  /** How bearish the traders of a pair are, cut to two decimals. Fails with an answer without data. */
  queryGridBearishRate(base: string, quote: string) {
    return this.api.requestGridProPairsBearishRatio(base, quote).pipe(
      map((answer) => {
        const { data } = answer;
        if (!data) throw answer;
        const bearish_ratio = NumberCommonUtils.formatterDecimalToStr(data.bearish_ratio);
        return { ...data, bearish_ratio };
      }),
    );
  }
}
