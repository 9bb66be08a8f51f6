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

/** The requests that the strategy pages send with one of the user's API keys. */
export class TradeLibWrapper {
  constructor(readonly api: WrappedQueries) {}

  /** Returns a stream that creates an order each time it is subscribed to. */
  createOrder(request: CreateOrderRequest) {
    return this.api.createOrderObservable(request, undefined);
  }

  queryStrategyScores() {
    return requestWithRetry(() => this.api.requestStrategyScores());
  }

  /** How bearish the traders of a pair are, with two decimals. Fails if the response has no data. */
  queryGridBearishRate(base: string, quote: string) {
    return this.api.requestGridProPairsBearishRatio(base, quote).pipe(
      map((response) => {
        const { data } = response;
        if (!data) throw response;
        const bearish_ratio = NumberCommonUtils.formatterDecimalToStr(data.bearish_ratio);
        return { ...data, bearish_ratio };
      }),
    );
  }
}
