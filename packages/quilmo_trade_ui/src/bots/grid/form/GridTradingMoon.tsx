/*
 * Lets the size of the investment decide which of two pairs the grid trades, then builds the props
 * and parameters of an ordinary "grid_v3" form for that pair. The order matters: the amount comes
 * first, then the pair, then `form` with matching symbol and ticker, and last `params`, from which
 * the request is made. All of this is derived again on each render, so typing across the limit
 * switches pair and prices at once. The strategy supplies range, count and grid type.
 */
import {
  ExchangeID,
  type ExchangeSymbol,
  GRID_TREND,
  GRID_TYPE,
  NumberCommonUtils,
  SafeDecimal,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { GridClassicProcessor, type MoonStrategy } from '@kestrelvane/trade_processors';
import { coloursOf, useStr, useTheme } from '@kestrelvane/ui_base';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { TradeGuideTipBar } from '../../../kit/selectors/TradeGuideTipBar';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { createBot } from '../../create/createBot';
import { FigureRow } from '../../create/FigureRow';
import { FormPage } from '../../create/FormPage';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { useSingleRun } from '../../create/useSingleRun';
import { createGrid } from '../../gridKit/form/createGrid';
import { investmentLabel, investmentTitle } from '../../gridKit/form/investmentLabel';
import { useAIInvestment } from '../../gridKit/form/useAIInvestment';
import type { ClassicGridProps } from './classicGridTypes';
import { useClassicGrid } from './useClassicGrid';

const { formatterDecimalToStr, toFix } = NumberCommonUtils;

/**
 * Marks the new bot as a "moon" bot. Its card then knows that such a bot can't be created again.
 */
const MOON_BOT = 'moon_bot';
const MILLI = 1000;

/**
 * The omitted props are made inside the component: theme and texts come from hooks, market and
 * order type are fixed, and the balance is built from `quoteBalance`.
 */
interface GridTradingMoonProps
  extends Omit<BaseTradingProps, 'themeData' | '$st' | 'market' | 'orderType' | 'balance'> {
  /** The pair that trades thousandths of the coin, such as mBTC. Small investments use it. */
  mSymbol: ExchangeSymbol;
  mTicker: Ticker;
  quoteBalance: number;
  strategy: MoonStrategy;
}

/**
 * The creation form of a "moon" bot: a grid with such a wide price range that the price hardly ever
 * leaves it. The service sets all parameters but the investment.
 */
export const GridTradingMoon = ({
  mSymbol,
  mTicker,
  quoteBalance,
  strategy,
  ...host
}: GridTradingMoonProps) => {
  const $st = useStr();
  const themeData = useTheme();
  const { symbol, ticker, tradeAPI } = host;
  const { base, quote, precision } = symbol;
  const appSheet = useAppSheet();
  const investment = useAIInvestment(symbol, tradeAPI);
  const run = useSingleRun(investment.clear);
  const { use_mcoin_limit: limit, top, bottom, count, grid_type: gridType } = strategy;

  // Slider, form and balance row all start from this one formatted text, so they agree on the same
  // amount.
  const balance = formatterDecimalToStr(quoteBalance, precision);
  const { source, text, slider, setText } = investment;
  // Worked out here and not read from `params`, because `params` already depends on the pair that
  // this amount selects. With a balance of 9000 and the slider at 0.25 it is 2250.
  const invest = source === 'slider' ? SafeDecimal.mul(balance, slider) : new SafeDecimal(text);
  // A missing limit becomes NaN and fails the comparison, as 0 does. The result is a real boolean,
  // so the JSX below never renders a bare 0, which React Native can't show outside a text.
  const hasLimit = Number(limit) > 0;
  // Strictly less: with a limit of 3000, an investment of 2999.99 takes `mSymbol` and 3000 takes
  // `symbol`.
  const isMilli = hasLimit && invest.lessThan(limit);
  // Symbol and ticker must switch together, or the range would be compared with a price 1000 times
  // too large or too small. The balance needs no conversion, as it's in quote coins.
  const form: ClassicGridProps = {
    ...host,
    themeData,
    $st,
    market: ExchangeID.QUILMOV2,
    orderType: 'grid_v3',
    maxCount: 1000,
    symbol: isMilli ? mSymbol : symbol,
    ticker: isMilli ? mTicker : ticker,
    balance: {
      baseTotalBalance: 0,
      baseAvailable: 0,
      quoteAvailable: Number(balance),
      usdtAvailable: Number(balance),
    },
  };
  // For `mSymbol` with precision 4, 60000 / 1000 gives "60.0000", rounded half up. For the normal
  // pair the service's price passes through unrounded.
  const priceOf = (price: MoonStrategy['top']) =>
    isMilli
      ? toFix(SafeDecimal.div(price, MILLI), mSymbol.precision, SafeDecimal.ROUND_HALF_UP)
      : String(price);
  // Prices are converted, but the count is the same for both pairs. A missing count becomes an
  // empty string, not the text "undefined".
  const params = useClassicGrid(form, {
    earnCoin: quote,
    earnCoinDisplay: quote,
    trend: GRID_TREND.long,
    upperPrice: priceOf(top),
    lowerPrice: priceOf(bottom),
    count: String(count ?? ''),
    gridType: gridType ?? GRID_TYPE.arithmetic,
    invest: text,
    slider,
    source,
  });
  // Stores a slider amount as text. After a slide to the end of 9000, a balance that falls to 2000
  // leaves 9000 in the field.
  useKeepInvestment(source, params, setText);

  const isRefused = params.investState.state !== 'normal';
  // A zero amount isn't ready even if its state is "normal": slider and button then show an error,
  // while the field keeps its usual colour.
  const isReady = !isRefused && new SafeDecimal(params.invest).greaterThan(0);

  // `createGrid` and `createBot` both get `form`, not `host`, because only `form` has the pair
  // that the prices in `params` belong to.
  const create = () =>
    run(() =>
      createGrid(form, {
        params,
        buildRequest: () => ({
          gridProParam: GridClassicProcessor.getCreateOrderRequest(params, $st),
        }),
        appSheet,
        // The marks follow the spread so that they win over fields of the same name in `request`.
        create: (request) =>
          createBot(form, { ...request, copyType: MOON_BOT, copyFrom: MOON_BOT }),
      }),
    );

  // The field shows `params.invest`, so it follows the slider too, while typing goes to `setText`.
  // The tip about the smaller pair hangs on `hasLimit`, not `isMilli`, so it stays visible for
  // large amounts.
  return (
    <FormPage>
      <LabelInput2
        label={investmentLabel(params, quote, $st)}
        tintColor={isRefused ? coloursOf(themeData).warning : undefined}
        value={params.invest}
        onTextChanged={setText}
        precision={precision ?? 0}
      />
      <FractionSlider
        title={investmentTitle(params, $st)}
        fraction={params.investPercent}
        isInvalid={!isReady}
        onMoved={investment.setSlider}
      />
      <FigureRow title={`${$st('grid_balance_available')}:`} value={`${balance} ${quote}`} />
      <TradeGuideTipBar title={$st('tip_moon_bot_param', { bottom, top, count })} />
      {hasLimit && (
        <TradeGuideTipBar
          title={$st('tip_moon_bot_auto_use_mbtc', {
            invest: `${limit}${quote}`,
            coin: $st(base === 'BTC' ? 'market_page_leverage_btc' : 'market_page_leverage_eth'),
            mCoin: mSymbol.baseDisplay,
          })}
        />
      )}
      <TradeButton text={$st('trade_create')} isError={!isReady} onPress={create} />
    </FormPage>
  );
};
