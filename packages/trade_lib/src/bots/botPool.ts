import { map, type Observable } from 'rxjs';
import { isEmpty } from '../errors/isEmpty';
import { whenSignedIn } from '../http/accountToken';
import { getAnswer, hosts, userHeaders, type WholeAnswer } from '../http/serviceCalls';
import { sendToBotService } from './botRequests';

export interface GridProfitData {
  total_profit: number;
  total_currencies: unknown[];
  profit_data: unknown[];
}

/** Statistics about the bots of each type: how many are running, and how well they perform. */
export const requestStrategyScores = (): Observable<unknown> =>
  getAnswer(`${hosts().TRADE_HOST}/order/statistic/bots`).pipe(
    map((answer) => {
      if (isEmpty(answer.data)) throw `result formatter error:${JSON.stringify(answer)}`;
      return answer.data;
    }),
  );

/** The fraction of users who expect the pair's price to fall. */
export function requestGridProPairsBearishRatio(
  base: string,
  quote: string,
): Observable<WholeAnswer<{ bearish_ratio?: number | string }>> {
  const pair = `${base}_${quote}`.toLowerCase();
  return getAnswer(`${hosts().TRADE_HOST}/order/grid_pro/bearish_ratio?pair=${pair}`);
}

type PoolFilter = [botType: string, exchange?: string, base?: string, quote?: string];

/**
 * The URL for bots in the pool, where users offer their bots for copying. Only one filter is
 * allowed: the exchange, or else the base coin, or else the quote coin.
 */
function poolUrl(path: string, [botType, exchange, base, quote]: PoolFilter): string {
  const [name, value] = Object.entries({ exchange, base, quote }).find(([, text]) => text) ?? [];
  const filter = name ? `&${name}=${value}` : '';
  return `${hosts().TRADE_HOST}${path}?kv_order_type=${botType}${filter}`;
}

export const requestBotPoolData = (...filter: PoolFilter): Observable<WholeAnswer> =>
  getAnswer(poolUrl('/pool/bots', filter));

/** The user's own bots among those that others can copy. */
export const requestMyBotData = (...filter: PoolFilter): Observable<WholeAnswer> =>
  whenSignedIn((token) => getAnswer(poolUrl('/pool/my_bots', filter), { Authorization: token }), {
    otherwise: { data: [] },
  });

export const copyTradingBot = (bot_id: string): Observable<WholeAnswer> =>
  whenSignedIn((token) => sendToBotService(token, '/pool/copy_bot', { bot_id }), {
    otherwise: {},
  });

const noProfit: GridProfitData = { total_profit: 0, total_currencies: [], profit_data: [] };

export const requestGridProfitData = (type: string): Observable<GridProfitData> =>
  whenSignedIn(
    (token) =>
      getAnswer<GridProfitData>(
        `${hosts().TRADE_HOST}/order/grid_profits?type=${type}`,
        userHeaders(token),
      ).pipe(map(({ data }) => data ?? noProfit)),
    { otherwise: noProfit },
  );
