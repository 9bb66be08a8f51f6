/*
 * Collects a coin, a coin to invest and an amount, and turns them into a request to create a bot.
 * Both coins are chosen on pages that are opened by route name and hand the choice back through a
 * callback. `CM_FSArbitragingAppProcessor` gets these choices at each render, along with the spot
 * pairs and the available balance. Its result supplies both the figures on the screen and the
 * request that `create` sends.
 */
import { decimalText, ExchangeOrderType } from '@kestrelvane/trade_lib';
import {
  type CM_FSACoin,
  CM_FSAGetOrderRequest,
  CM_FSArbitragingAppProcessor,
  CM_FSASupportCoins,
  CM_FSASupportQuotes,
  useQuery,
} from '@kestrelvane/trade_processors';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import type { Observable } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { openRoute } from '../../../kit/host/openRoute';
import { FormScrollView } from '../../../kit/inputs/FormScrollView';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import type { TradeBalanceRow } from '../../card/OrderCardProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { createBotWithNote } from '../../create/createBot';
import { FigureRow } from '../../create/FigureRow';
import { useSingleRun } from '../../create/useSingleRun';
import type { ArbitrageFormProps } from './ArbitrageFormProps';
import { ArbitrageInvestment, investmentWarning } from './ArbitrageInvestment';
import { FundingReturns } from './FundingReturns';
import { SelectorRow } from './SelectorRow';
import { initialInputs, useArbitrageInputs } from './useArbitrageInputs';
import { useSymbolMap } from './useSymbolMap';

type BalanceSource = (coins: readonly string[]) => Observable<readonly TradeBalanceRow[]>;

interface CM_FSArbitragingProps extends ArbitrageFormProps {
  fetchBalance: BalanceSource;
}

/** The available balance of a coin, or "" until it is loaded. */
const useAvailableBalance = (fetchBalance: BalanceSource, coin: string | undefined): string => {
  // The request stays the same function until the coin or `fetchBalance` changes, so a plain
  // render doesn't give the query a new one. Without a coin there is no request.
  const request = useMemo(
    () => (coin ? () => fetchBalance([coin]) : undefined),
    [fetchBalance, coin],
  );
  // The request names one coin, so the first row is taken as its balance.
  const [rows] = useQuery(request, { name: 'fetchBalance' });
  const row = rows?.[0];
  return row ? decimalText(row.available) : '';
};

/**
 * Gives undefined for a name that isn't in the list, which leaves the form without a coin, as
 * before the first choice.
 */
const coinOf = (coins: readonly CM_FSACoin[], name: string) =>
  coins.find(({ spotCoin }) => spotCoin === name);

/**
 * The creation form of the coin-margined arbitrage bot. The contract that it sells short pays the
 * funding fees in the traded coin. No page of this app shows this form.
 */
export const CM_FSArbitraging = ({ fetchBalance, ...host }: CM_FSArbitragingProps) => {
  const { tradeAPI, futureAPI, fetchOrderBooks } = host;
  const $st = useStr();
  const theme = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const [coin, setCoin] = useState<CM_FSACoin>();
  const [investCoin, setInvestCoin] = useState<CM_FSACoin>();
  const [inputs, changeInputs] = useArbitrageInputs(coin?.spotCoin, investCoin?.spotCoin);
  const run = useSingleRun(() => changeInputs(initialInputs));
  const spotMap = useSymbolMap(host.fetchSpotSymbolData, 'fetchSpotSymbolData');
  const available = useAvailableBalance(fetchBalance, investCoin?.spotCoin);

  const orderType = ExchangeOrderType.cm_fsa;
  // The arguments are matched by position, so keep their order when you change them. The call is
  // also made before any coin is chosen, with undefined in the coin's place.
  const params = CM_FSArbitragingAppProcessor(
    coin,
    investCoin,
    inputs.text,
    inputs.progress,
    inputs.source,
    inputs.gap,
    orderType,
    spotMap,
    fetchOrderBooks,
    available,
    tradeAPI,
    futureAPI,
  );
  const unit = investCoin?.displayName;

  const chooseCoin = () =>
    openRoute(navigation, 'CMFeeRatePage', {
      selectCoin: coin?.displayName,
      // The traded coin is looked up in `CM_FSASupportCoins`, but the invested one in
      // `CM_FSASupportQuotes`. Each page passes its result in its own shape: an object with `base`
      // here, a plain name there.
      onCoinSelect: ({ base }: { base: string }) => setCoin(coinOf(CM_FSASupportCoins, base)),
    });
  const chooseInvestCoin = () =>
    openRoute(navigation, 'CMFSAInvestChooseCoin', {
      selectCoin: investCoin?.spotCoin,
      onChoose: (name: string) => setInvestCoin(coinOf(CM_FSASupportQuotes, name)),
    });

  const create = () => {
    // The list of empty-field errors is empty here, so problems with the input have to come from
    // `CM_FSAGetOrderRequest`. Without a request, nothing is sent and the keyboard stays open.
    const cm_fsaParams = buildRequestOrToast([], () => CM_FSAGetOrderRequest(params, $st), $st);
    if (!cm_fsaParams) return;
    Keyboard.dismiss();
    const symbol = { baseDisplay: coin?.displayName ?? 'none', quote: unit ?? UNKNOWN_FIGURE };
    const form = { ...host, themeData: theme, $st, orderType, symbol };
    run(() => createBotWithNote(form, { cm_fsaParams }));
  };

  // Sets only how the button looks. `create` is still passed as the press handler, so the request
  // builder has to deal with incomplete input itself.
  const isReady = coin && investCoin && !investmentWarning(params, unit ?? '', $st);
  return (
    <FormScrollView contentContainerStyle={styles.form}>
      <SelectorRow
        coin={coin?.spotCoin}
        text={coin?.displayName ?? $st('cm_fsa_choose_coin_please')}
        onPress={chooseCoin}
      />
      <SelectorRow
        coin={investCoin?.spotCoin}
        text={unit ?? $st('cm_fsa_choose_invest_coin_please')}
        onPress={chooseInvestCoin}
      />
      <FundingReturns history={params.fundingFeeRateHistory} />
      <ArbitrageInvestment params={params} unit={unit} onChange={changeInputs} />
      <FigureRow
        title={$st('cross_time_price_offset_now')}
        value={params.priceOffsetRate || UNKNOWN_FIGURE}
      />
      <FigureRow title={$st('future_funding_fee')} value={params.fundingRate} />
      <TradeButton text={$st('trade_create')} isError={!isReady} onPress={create} />
    </FormScrollView>
  );
};

const styles = StyleSheet.create({ form: { gap: 16, padding: 15 } });
