/*
 * Turns the input of the coin-margined arbitrage form into the values it shows, and those values
 * into the request that creates the bot. The hook finds the spot pair, settles the investment from
 * the text or the slider, and adds limits, funding and the price gap. Its result feeds the request
 * builder, which throws the first problem it finds as a text instead of an Error.
 */
import {
  type CMFSAParams,
  ExchangeID,
  ExchangeOrderType,
  type ExchangeSymbol,
  type FutureAPIImp,
  NumberCommonUtils,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { useFundingHistory, useFundingText } from '../funding/fundingFeeHistories';
import type { EditSource } from '../shared/InvestState';
import { investStateOf } from '../shared/investStateOf';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import { type ArbitrageInvestment, checkInvestment, percentToFraction } from './checkInvestment';
import { type CM_FSACoin, CM_FSAMinInvest } from './coinMarginedCoins';
import { type OrderBookSource, useFSAPriceGap } from './priceGap';

export interface CoinMarginedUserParams extends ArbitrageInvestment {
  baseCoin: CM_FSACoin | undefined;
  quoteCoin: CM_FSACoin | undefined;
  tradeAPI: TradeAPIImpl;
  futureAPI: FutureAPIImp;
}

function useUserParams(
  baseCoin: CM_FSACoin | undefined,
  quoteCoin: CM_FSACoin | undefined,
  investText: string,
  slider: number,
  source: EditSource,
  priceDiffPercent: string,
  orderType: ExchangeOrderType,
  spotMap: ReadonlyMap<string, ExchangeSymbol>,
  fetchOrderBooks: OrderBookSource,
  balance: string,
  tradeAPI: TradeAPIImpl,
  futureAPI: FutureAPIImp,
): CoinMarginedUserParams {
  // An unchosen coin gives a key such as undefined_USDT; if the map has no such pair, the
  // precision below falls back to 2.
  const spot = spotMap.get(`${baseCoin?.spotCoin}_${quoteCoin?.spotCoin}`);
  const precision = spot?.precision ?? 2;
  const [invest, investPercent] = TextAndSliderSyncTool.useGridInvestAndInvestPercent(
    source,
    investText,
    slider,
    balance,
    precision,
  );
  const minInvest = baseCoin ? String(CM_FSAMinInvest(baseCoin)) : '';
  // Cut off, not rounded up: a balance of 1000.019 at precision 2 gives 1000.01, so the limit
  // never exceeds the balance.
  const maxInvest = NumberCommonUtils.formatterDecimalToStr(balance, precision);
  // Funding is looked up under the USD pair of the coin, such as BTC/USD, whichever quote coin
  // pays for the bot.
  const fundingFeeRateHistory = useFundingHistory({
    orderType: ExchangeOrderType.cm_fsa,
    symbol: baseCoin && `${baseCoin.spotCoin}/USD`,
  });

  // Two hooks run inside this literal, so no early return may come before it: React needs the same
  // hooks in the same order on each render.
  return {
    invest,
    investPercent,
    investState: investStateOf(invest, minInvest, maxInvest),
    balance,
    baseCoin,
    quoteCoin,
    precision,
    orderType,
    minInvest,
    maxInvest,
    futureKeyId: futureAPI.getInnerApiKeyInfo().swapCloudKeyId,
    priceOffsetRate: useFSAPriceGap(
      ExchangeID.QUILMOV2,
      baseCoin?.spotCoin,
      quoteCoin?.spotCoin,
      ExchangeID.QUILMO_SWAP,
      baseCoin?.swapCoin,
      quoteCoin?.swapCoin,
      fetchOrderBooks,
    ),
    fundingFeeRateHistory,
    tradeAPI,
    futureAPI,
    priceDiffLimit: percentToFraction(priceDiffPercent),
    fundingRate: useFundingText(fundingFeeRateHistory),
  };
}

/**
 * The hook of the form for bots that hold a coin and short its coin-margined swap. It calculates
 * the values that the form shows and sends.
 */
export const CM_FSArbitragingAppProcessor = useUserParams;

export function CM_FSAGetOrderRequest(params: CoinMarginedUserParams, str: Str): CMFSAParams {
  const { invest, baseCoin, quoteCoin } = params;
  if (!invest) throw str('trade_input_param_please', { param: str('trading_total_investment') });
  if (!baseCoin) throw str('cm_fsa_choose_coin_please');
  if (!quoteCoin) throw str('cm_fsa_choose_invest_coin_please');
  // Has to follow the guards, because it needs the quote coin, whose display name is the unit in
  // its messages, as in "200 USDT".
  checkInvestment(params, quoteCoin.displayName, str);

  return {
    type: 'cm_fsa',
    base: baseCoin.spotCoin,
    quote: quoteCoin.spotCoin,
    swap_base: baseCoin.swapCoin,
    swap_quote: quoteCoin.swapCoin,
    swap_exchange: ExchangeID.QUILMO_SWAP,
    swap_key_id: params.futureKeyId,
    investment: invest,
    open_price_diff_limit: params.priceDiffLimit,
  };
}
