/*
 * Collects a sum to invest and a trailing distance, and creates a smart trade that buys at the
 * market price. `SmartTradeMarketProcessor` turns the inputs into parameters, limits and errors on
 * each render. Pressing the button builds the request first, then checks the cost of the purchase
 * against the market, and creates the bot after the check has passed. One `run` covers the check
 * and the creation together, so a second press can't start another purchase in between.
 */
import { ExchangeOrderSide, ExchangeOrderType, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { type EditSource, SmartTradeMarketProcessor } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { Keyboard } from 'react-native';
import { concatMap, filter } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { toast } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import { asPercentInput } from '../../create/asInput';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { buildRequestOrToast } from '../../create/buildRequestOrToast';
import { CheckMarketTradingCost } from '../../create/CheckMarketTradingCost';
import { createBotWithNote } from '../../create/createBot';
import { FigureRow } from '../../create/FigureRow';
import { useBotInputs } from '../../create/useBotInputs';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { useSingleRun } from '../../create/useSingleRun';
import { FormNote } from './FormTexts';

interface MarketInputs {
  invest: string;
  /** The slider's position: the fraction of the balance to invest. */
  slider: number;
  /**
   * Decides whether `invest` or `slider` sets the sum. Each edit must set it along with its value,
   * or the other input would go on counting.
   */
  source: EditSource;
  /** How far the price may fall from its highest, in per cent. */
  trailing: string;
}

const EMPTY_INPUTS: MarketInputs = { invest: '', slider: 0, source: 'text', trailing: '' };
/**
 * The tags below are made from this list and report their index, so the order here decides which
 * figure a tag fills in.
 */
const PERCENTS = ['10', '15', '20'];

/**
 * The form of a smart trade that buys at once, and sells when the price has fallen from its
 * highest.
 */
export const SmartTradingMarket = (props: BaseTradingProps) => {
  const { themeData, $st, symbol, ticker, tradeAPI, balance, exchangeOrder } = props;
  // A pair without a precision of its own for costs uses that of its price.
  const { quote, precision, precisionCost = precision } = symbol;
  const [inputs, change] = useBotInputs<MarketInputs>(
    { pair: symbol.symbol, exchangeOrder },
    {
      createInputs: () => EMPTY_INPUTS,
      // Of a copied bot, only the trailing distance is taken over, as per cent: 0.07 becomes "7".
      // The sum stays empty for the user to enter.
      copyInputs: ({ exchangeSmartTradeOrder: copied }) =>
        copied && { trailing: asPercentInput(copied.trailingPercentage) },
    },
  );
  const run = useSingleRun(() => change(EMPTY_INPUTS));
  // This is a hook with positional arguments: it must run on every render, and several
  // neighbouring arguments are strings, so a swapped pair would pass the type check.
  const params = SmartTradeMarketProcessor.useUserParams(
    inputs.invest,
    inputs.slider,
    inputs.source,
    inputs.trailing,
    balance.quoteAvailable,
    symbol,
    NumberCommonUtils.formatterDecimalToStr(ticker.latest, precision),
    ExchangeOrderType.smartTrade,
  );
  const { investState, minCost, emptyErrors } = params;
  useKeepInvestment(
    inputs.source,
    { invest: params.invest, totalAvailable: params.balance },
    (invest) => change({ invest, source: 'text' }),
  );

  const create = () => {
    // The request is built before the confirmation, so the bot is created with the figures from
    // the moment of the press, even if the price moves while the user decides.
    const smartTradeParams = buildRequestOrToast(
      emptyErrors,
      () => SmartTradeMarketProcessor.getCreateOrderRequest(params, ticker, $st),
      $st,
    );
    if (!smartTradeParams) return;
    Keyboard.dismiss();
    // The sum is in the quote currency, hence "cost"; the check needs the order book, which it can
    // get through `tradeAPI`.
    const confirmMarketCost = () =>
      CheckMarketTradingCost(
        symbol,
        ticker.latest,
        ExchangeOrderSide.buy,
        tradeAPI,
        params.invest,
        'cost',
        themeData,
        $st,
      );
    // A declined confirmation emits a falsy value, which `filter` drops: no bot is created, the
    // run ends, and the inputs stay for another try.
    const isStarted = run(() =>
      withProgress(confirmMarketCost).pipe(
        filter(Boolean),
        concatMap(() => createBotWithNote(props, { smartTradeParams })),
      ),
    );
    // `run` returns a falsy value while an earlier press is still being handled, which includes
    // the time that the confirmation is open.
    if (!isStarted) toast('Aready creating');
  };

  const colours = coloursOf(themeData);
  const total = $st('trade_total_investment');
  // Without a minimum cost, the label leaves the range out.
  const minText = minCost ? `, ${$st('trade_invest_range_min', { min: minCost })}` : '';
  const investLabel = {
    normal: `${total} (${quote}${minText})`,
    large: `${$st('trade_invest_range_max', { max: investState.max })}${quote}`,
    small: `${$st('trade_invest_range_min', { min: investState.min })}${quote}`,
  }[investState.state];
  return (
    <>
      <FormNote text={$st('trade_take_profit_buy_market_order_desc')} />
      <LabelInput2
        label={investLabel}
        tintColor={investState.state === 'normal' ? undefined : colours.warning}
        value={params.invest}
        onTextChanged={(invest) => change({ invest, source: 'text' })}
        precision={precisionCost}
      />
      <FractionSlider
        title={total}
        fraction={params.investPercent}
        onMoved={(slider) => change({ slider, source: 'slider' })}
      />
      <FigureRow title={$st('grid_balance_available')} value={`${params.balance} ${quote}`} />
      <LabelInput2
        label={`${$st('trade_max_trailing_percent')} (%)`}
        value={inputs.trailing}
        onTextChanged={(trailing) => change({ trailing })}
        precision={1}
        tag={PERCENTS.map((figure) => `${figure}%`)}
        onSelectTagIndex={(index) => change({ trailing: PERCENTS[index] })}
      />
      <TradeButton text={$st('trade_create')} isError={emptyErrors.length > 0} onPress={create} />
    </>
  );
};
