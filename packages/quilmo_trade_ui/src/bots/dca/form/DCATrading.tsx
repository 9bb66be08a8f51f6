/*
 * Connects the DCA fields to the request for a new bot. The coin decides which USDT pair is
 * loaded, and the pair gives the decimals and the minimum cost for `DCATradingItem`. A press comes
 * back through `create`, which checks the figures before it sends anything.
 */
import { NumberCommonUtils, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { DCATradeUtils, useQuery } from '@kestrelvane/trade_processors';
import { useCallback } from 'react';
import { toast } from '../../../kit/feedback/toast';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { createBotWithNote } from '../../create/createBot';
import { FormPage } from '../../create/FormPage';
import { useSingleRun } from '../../create/useSingleRun';
import { DCATradingItem } from './DCATradingItem';
import { EMPTY_INPUTS, useDCAInputs } from './dcaInputs';

const USDT = 'USDT';
const BITCOIN = { base: 'BTC', baseDisplay: 'BTC' };

/** Loads the pair of the coin and USDT. */
const useUsdtPair = (tradeAPI: TradeAPIImpl, base: string) =>
  useQuery(
    useCallback(() => tradeAPI.getSymbolInfoObservable(base, USDT), [tradeAPI, base]),
    { name: 'pair of a DCA bot' },
  );

/**
 * The creation form of the DCA bot, which buys a coin for the same amount of USDT again and again.
 */
export const DCATrading = (props: BaseTradingProps) => {
  const { themeData, $st, market, tradeAPI, balance } = props;
  // A pair such as USDT/EUR would mean buying USDT with itself, so BTC takes its place.
  const { base, baseDisplay } = props.symbol.base === USDT ? BITCOIN : props.symbol;
  const [symbol] = useUsdtPair(tradeAPI, base);
  const [limits] = DCATradeUtils.useLimitData(tradeAPI, market, symbol);
  const minCost = DCATradeUtils.useMinCost(limits, symbol?.precision ?? 2);
  // The inputs belong to the coin and not to the whole pair: going from ETH/BTC to ETH/EUR keeps
  // them.
  const [inputs, change] = useDCAInputs(base, props);
  // If the user has moved to another coin before the answer arrives, `change` ignores this reset
  // and the new inputs stay.
  const run = useSingleRun(() => change(EMPTY_INPUTS));

  const create = (interval: number, invest: string) => {
    // Until the pair is loaded, its decimals are unknown and the amount can't be checked.
    if (!symbol) {
      toast($st('trade_error_get_symbol_failed'));
      return;
    }
    const { precision, quote } = symbol;
    const perTime = NumberCommonUtils.formatterDecimal(invest, precision).toNumber();
    const error = DCATradeUtils.checkCreateOrder(
      perTime,
      interval,
      minCost,
      balance.usdtAvailable,
      precision,
      $st,
    );
    // The checks come before `run`, so a refused press doesn't occupy the guard.
    if (error) {
      toast(error);
      return;
    }
    const aipParam = {
      type: 'aip',
      base: symbol.base,
      quote,
      per_volume: perTime,
      interval,
    } as const;
    run(() => createBotWithNote(props, { aipParam }, { baseDisplay, quote }));
  };

  return (
    <FormPage>
      <DCATradingItem
        themeData={themeData}
        $st={$st}
        symbol={symbol}
        balance={balance.usdtAvailable}
        minCost={minCost}
        inputs={inputs}
        onInputsChanged={change}
        onCreateOrder={create}
      />
    </FormPage>
  );
};
