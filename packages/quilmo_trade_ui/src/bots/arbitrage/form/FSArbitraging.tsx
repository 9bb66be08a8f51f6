/*
 * Collects a pair, a leverage, an amount and a price gap limit, and turns them into a request to
 * create a bot. The chosen pair is looked up in the spot and swap maps, and each symbol found gets
 * its latest price. `FSArbitragingProcessor.useUserParams` combines all this with the inputs, and
 * its result feeds the figures, the warnings and the button. On a press, `create` checks the
 * symbol, builds the request and has the order verified, and the bot is created only if that
 * succeeds.
 */
import {
  ExchangeID,
  ExchangeOrderType,
  type ExchangeSymbol,
  NumberCommonUtils,
  type Ticker,
} from '@kestrelvane/trade_lib';
import {
  type ArbitrageUserParams,
  FSArbitragingProcessor,
  useSteadyQuery,
} from '@kestrelvane/trade_processors';
import { type Str, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { filter, map, type Observable, switchMap } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { askFromList, showNotice } from '../../../kit/dialogs/ask';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import { openRoute } from '../../../kit/host/openRoute';
import { FormScrollView } from '../../../kit/inputs/FormScrollView';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { AdvancedSettings } from '../../../kit/selectors/AdvancedSettings';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { createBotWithNote } from '../../create/createBot';
import { FigureRow } from '../../create/FigureRow';
import { useSingleRun } from '../../create/useSingleRun';
import { gapValidationError } from '../gapInput';
import type { ArbitrageFormProps, SymbolDataQuery } from './ArbitrageFormProps';
import { ArbitrageInvestment, investmentWarning } from './ArbitrageInvestment';
import { FundingReturns } from './FundingReturns';
import { SelectorRow } from './SelectorRow';
import { initialInputs, useArbitrageInputs } from './useArbitrageInputs';
import { useSymbolMap } from './useSymbolMap';

type TickerSource = (exchange: string, base: string, quote: string) => Observable<Ticker>;

interface FSArbitragingProps extends ArbitrageFormProps {
  /** The coins of the pair that is chosen when the form opens. */
  base: string;
  quote: string;
  /** The user's available balance of the quote coin. */
  balance: number | string;
  fetchTicker: TickerSource;
  /** Fetches the perpetual contracts. The map's keys look like "BTC.SWAP_USDT". */
  fetchSwapSymbolData: SymbolDataQuery;
}

/** The result of the host app's page for choosing a coin. */
interface ChosenCoin {
  /**
   * `leverage` is optional: without it, the form keeps the leverage it has.
   */
  base: string;
  quote: string;
  leverage?: number;
}

const LEVERAGES = [1, 2, 3];
const RECOMMENDED_LEVERAGE = 2;

/**
 * A leverage of 2 with the sign "x" gives "2x", the short label and the recommendation in
 * brackets. For 1 or 3 the advice is empty, and `trimEnd` removes the space that is left before
 * it.
 */
const leverageText = (leverage: number, sign: string, $st: Str): string => {
  const advice = leverage === RECOMMENDED_LEVERAGE ? `(${$st('recommendation')})` : '';
  return `${leverage}${sign} ${$st('trade_leverage_short')} ${advice}`.trimEnd();
};

/** The latest price of a pair, with the pair's decimals, or "" until it is loaded. */
const useLatestPrice = (
  fetchTicker: TickerSource,
  exchange: string,
  symbol: ExchangeSymbol | undefined,
): string => {
  // Depends on the symbol object, so the request changes with the pair. While the symbol isn't in
  // the loaded map there is no request, and the price stays "".
  const request = useMemo(() => {
    if (!symbol) return undefined;
    const { base, quote } = symbol;
    // The filter drops tickers of other pairs, so a price of another coin can't be used for this
    // one.
    return () =>
      fetchTicker(exchange, base, quote).pipe(
        filter((ticker) => ticker.base === base && ticker.quote === quote),
      );
  }, [fetchTicker, exchange, symbol]);
  // Keeps the price when the host app passes a new `fetchTicker` at each render.
  const [ticker] = useSteadyQuery(request, { name: 'fetchTicker', subject: symbol });
  // The symbol is needed as well as the ticker, because it supplies the number of decimals.
  return ticker && symbol
    ? NumberCommonUtils.formatterDecimalToStr(ticker.latest, symbol.precision)
    : '';
};

/**
 * The creation form of the arbitrage bot, which holds a coin and sells the coin's futures contract
 * short. No page of this app shows this form.
 */
export const FSArbitraging = ({
  base,
  quote,
  balance,
  fetchTicker,
  fetchSwapSymbolData,
  ...host
}: FSArbitragingProps) => {
  const { tradeAPI, futureAPI, fetchOrderBooks } = host;
  const $st = useStr();
  const theme = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // The props only set the first pair. If the host app passes another `base` or `quote` later, the
  // user's choice stays.
  const [pair, setPair] = useState({ base, quote });
  const [leverage, setLeverage] = useState(RECOMMENDED_LEVERAGE);
  const [inputs, changeInputs] = useArbitrageInputs(pair.base, pair.quote);
  const run = useSingleRun(() => changeInputs(initialInputs));

  const spotMap = useSymbolMap(host.fetchSpotSymbolData, 'fetchSpotSymbolData');
  const swapMap = useSymbolMap(fetchSwapSymbolData, 'fetchSwapSymbolData');
  // Both prices use the same pair but different keys. For BTC and USDT, the spot key is "BTC_USDT"
  // and the swap key below is "BTC.SWAP_USDT".
  const spotPrice = useLatestPrice(
    fetchTicker,
    ExchangeID.QUILMOV2,
    spotMap.get(`${pair.base}_${pair.quote}`),
  );
  const swapPrice = useLatestPrice(
    fetchTicker,
    ExchangeID.QUILMO_SWAP,
    swapMap.get(`${pair.base}.SWAP_${pair.quote}`),
  );
  // The arguments are matched by position. The leverage goes in as a string, and either price may
  // still be "" when this runs.
  const params = FSArbitragingProcessor.useUserParams(
    pair.base,
    pair.quote,
    inputs.text,
    inputs.progress,
    inputs.source,
    inputs.gap,
    ExchangeOrderType.fsa,
    spotMap,
    swapMap,
    fetchOrderBooks,
    balance,
    String(leverage),
    spotPrice,
    swapPrice,
    tradeAPI,
    futureAPI,
  );
  const { spotSymbol, swapSymbol, emptyErrors } = params;
  // Gives the amount field a unit even before the spot symbol is loaded.
  const unit = spotSymbol?.quote ?? 'USDT';

  const chooseCoin = () =>
    openRoute(navigation, 'MarketFutureSpotPage', {
      lerverage: leverage,
      onCoinSelected: (chosen: ChosenCoin) => {
        setPair({ base: chosen.base, quote: chosen.quote });
        // A missing or zero leverage from the page keeps the current one, while the pair above is
        // replaced in any case.
        if (chosen.leverage) setLeverage(chosen.leverage);
      },
    });

  const chooseLeverage = () =>
    askFromList({
      title: $st('trade_choose_leverage'),
      content: $st('ct_arbitraging_choose_leverage_tip', {
        liquidation_price: `${params.liquidationPrice} ${swapSymbol?.quote ?? UNKNOWN_FIGURE}`,
      }),
      items: LEVERAGES.map((each) => ({ key: String(each), name: leverageText(each, 'x', $st) })),
      defaultKey: String(leverage),
    }).subscribe((key) => {
      // An empty result means that nothing was chosen, so the leverage stays. Otherwise the key is
      // the number as text, such as "3".
      if (key) setLeverage(Number(key));
    });

  const create = (userParams: ArbitrageUserParams) => {
    // Checked first, so an unsupported pair is reported before any error about the other fields.
    if (!userParams.isValidSymbol) {
      toast($st('trade_choose_symbol_support_fsa'));
      return;
    }
    // Returns nothing if a field is empty or the builder throws, and `create` then stops before
    // the keyboard is dismissed.
    const fsaParams = buildRequestOrToast(
      emptyErrors,
      () => {
        // The gap is checked as the user typed it. Throwing the error sends it down the same path
        // as errors from `getCreateOrderRequest`, so both reach the user in the same way.
        const validationError = gapValidationError(inputs.gap, $st);
        if (validationError) throw validationError;
        return FSArbitragingProcessor.getCreateOrderRequest(userParams, $st);
      },
      $st,
    );
    if (!fsaParams) return;
    Keyboard.dismiss();
    const form = {
      ...host,
      themeData: theme,
      $st,
      orderType: ExchangeOrderType.fsa,
      symbol: { baseDisplay: spotSymbol?.baseDisplay || 'none', quote: fsaParams.spotQuote },
    };
    // The progress display wraps only the verification, not the creation or the notice that
    // follows. If the verification fails, its message is shown, and `false` is emitted after the
    // notice to tell `run` that no bot was created.
    run(() =>
      withProgress(() => FSArbitragingProcessor.verifyOrder(userParams, $st)).pipe(
        switchMap(({ result, message: content }) =>
          result
            ? createBotWithNote(form, { fsaParams })
            : showNotice({ title: $st('waring'), content }).pipe(map(() => false)),
        ),
      ),
    );
  };

  return (
    <FormScrollView contentContainerStyle={styles.form}>
      <SelectorRow
        coin={spotSymbol?.base}
        text={spotSymbol?.baseDisplay ?? $st('please_select_symbol')}
        onPress={chooseCoin}
      />
      <FundingReturns history={params.fundingFeeRateHistory} />
      <ArbitrageInvestment params={params} unit={unit} onChange={changeInputs} />
      <FigureRow title={$st('future_funding_fee')} value={params.fundingRate} />
      <AdvancedSettings localStorageKey={LocalStorageKeys.FSA_ADVANCED_SETTING}>
        <SelectorRow text={leverageText(leverage, '×', $st)} onPress={chooseLeverage} />
        <LabelInput2
          label={$st('fas_price_diff_contrl')}
          value={inputs.gap}
          onTextChanged={(gap) => changeInputs({ gap })}
          precision={2}
          supportNegative
        />
        <FigureRow
          title={$st('cross_time_price_offset_now')}
          value={params.priceOffsetRate || UNKNOWN_FIGURE}
        />
      </AdvancedSettings>
      <TradeButton
        text={$st('trade_create')}
        isError={emptyErrors.length > 0 || investmentWarning(params, unit, $st) !== undefined}
        onPress={() => create(params)}
      />
    </FormScrollView>
  );
};

const styles = StyleSheet.create({ form: { gap: 16, padding: 15 } });
