/*
 * Shows one form for creating a bot, chosen by the query in the page's address. `CreateFormParts`
 * waits for the key and the symbol, then `Form` waits for the ticker and the balance, gathers the
 * common properties and calls the matching entry of `forms`. Each entry adds what its own form
 * needs, such as limits, a side or a scroll view. The query is read once when the module loads, so
 * a different form or exchange needs the page to load again.
 */
import {
  FormScrollView,
  GridTradingClassic,
  GridTradingClassicManual,
  GridTradingMoon,
  LimitTrading,
  LoadingView,
  ManualOrderList,
  MarketTrading,
  OrderPairType,
  SeparateTrading,
  SLTrading,
  SRTrading,
  type SwapCoinItem,
  SwapView,
  type SwapViewProps,
  type swapConfigType,
  swapQuote,
  TTPTrading,
} from '@kestrelvane/quilmo_trade_ui';
import type { CreateOrderRequest } from '@kestrelvane/trade_lib';
import { GridUtils } from '@kestrelvane/trade_processors';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type ReactNode, useState } from 'react';
import { of } from 'rxjs';
import { WebsocketProvider } from '../../../src/account/WebsocketProvider';
import { useAvailableBalance } from '../../../src/keys/balances/useAvailableBalance';
import { ExchangeDataProvider } from '../../../src/markets/ExchangeDataProvider';
import { useTicker } from '../../../src/markets/live/useTicker';
import { useSymbolData } from '../../../src/markets/symbols/useSymbolData';
import { AppStateProvider } from '../../../src/navigation/useAppActive';
import { ArbitrageForm, CoinMarginedForm, type FormProps } from '../arbitrageForms';
import { useKitKey } from '../useKitKey';

/*
 * This page shows a form that creates a bot, with the signed-in user's key (see `useKitKey`). The
 * query chooses the exchange and one of the `forms` below:
 * /kit.html?part=creation&exchange=kucoin&type=short_grid
 */
const query = new URLSearchParams(location.search);
const exchange = query.get('exchange') ?? 'kucoin';
/**
 * Has to be a key of `forms`, which isn't always the type of a bot: 'swap' and 'open_orders' are
 * keys too.
 */
const formName = query.get('type') ?? 'grid_v3';

/**
 * Fixed limits for the swap form, given for each coin in its own unit, so a coin added to the list
 * needs numbers that suit its price.
 */
const swapConfig: swapConfigType = {
  swapUSDTConfig: { minQuantity: 10, maxQuantity: 2000 },
  swapCoinList: [
    { base: 'BTC', minOrderNum: 0.001, maxOrderNum: 0.02 },
    { base: 'ETH', minOrderNum: 0.01, maxOrderNum: 1 },
    { base: 'SOL', minOrderNum: 0.1, maxOrderNum: 10 },
  ],
};

interface SwapProps extends Pick<SwapViewProps, 'tradeAPI' | 'prepareCreateOrder'> {
  keyId: string;
}

/**
 * Keeps the chosen coin and loads the symbol, price and balance that belong to it. The coin is
 * undefined until the user picks one, so the hooks below must cope with a missing base.
 */
const Swap = ({ keyId, ...props }: SwapProps) => {
  const [coin, setCoin] = useState<SwapCoinItem>();
  const symbol = useSymbolData(exchange)?.symbolMap.get(`${coin?.base}_${swapQuote}`);
  const ticker = useTicker(exchange, coin?.base, swapQuote);
  const keyInfo = { exchange, key_id: keyId };
  // Passes undefined until the symbol is known, since the hook has to be called on every render,
  // even with nothing to ask for yet.
  const balance = useAvailableBalance(symbol && { keyInfo, symbol, isFuture: false });
  return (
    <SwapView
      {...props}
      swapCoin={coin}
      swapCoinSelect={setCoin}
      swapSymbol={symbol}
      swapTicker={ticker}
      swapBalance={balance}
      swapConfig={swapConfig}
    />
  );
};

/**
 * Answers true at once for any request, so the page adds no step of its own before an order is
 * created.
 */
const prepareCreateOrder = (_request: CreateOrderRequest) => of(true);

/**
 * Loads MBTC's symbol and price besides the usual properties. `balance` is taken out of them
 * because this form gets only its quote part, as `quoteBalance`.
 */
const MoonForm = ({ balance, ...props }: FormProps) => {
  const mSymbol = useSymbolData(exchange)?.symbolMap.get('MBTC_USDT');
  const mTicker = useTicker(exchange, 'MBTC', 'USDT');
  const strategy = GridUtils.useMoonStrategy('BTC/USDT');
  // Comes after all the hooks, so their order stays the same while data loads. On an exchange
  // without MBTC the symbol never arrives, and the loading view stays.
  if (!mSymbol || !mTicker || !strategy) return <LoadingView />;
  return (
    <GridTradingMoon
      {...props}
      mSymbol={mSymbol}
      mTicker={mTicker}
      quoteBalance={balance.quoteAvailable}
      strategy={strategy}
    />
  );
};

/**
 * Used for the forms that are given no scroll view or padding of their own here; the other entries
 * are drawn as they are.
 */
const inScrollView = (form: ReactNode) => (
  <FormScrollView contentContainerStyle={{ padding: 15 }}>{form}</FormScrollView>
);
/**
 * Wrapped in a function, so the account's socket is looked up when the list asks for orders and
 * not when the module loads.
 */
const observeOrders = () => WebsocketProvider.accountWebSocket.getExchangeOrderObservable();
/**
 * A rate of 1 to USD leaves amounts in dollars as they are.
 */
const dollarRate = { exchangeRate: { currency: 'USD', exchangeRate: 1 } };
/**
 * Fixed quotas for the forms that ask for them; they don't come from the user's account.
 */
const quotas = { leverageCoinInfo: { quota: 500, accountQuota: 20_000 } };

/**
 * These are plain functions that `Form` calls, not components, so they must not use hooks: those
 * would run after an early return in `Form`. A form that needs hooks gets its own component, as
 * `MoonForm` and `Swap` do.
 */
const forms: Record<string, (props: FormProps) => ReactNode> = {
  grid_v3: (props) => (
    <GridTradingClassic {...props} orderType="grid_v3" maxCount={150} limitPricePercent="" />
  ),
  // Earns in the base coin, so for BTC_USDT the profit is shown in BTC. The fixed 'short' trend
  // and the coin belong together.
  short_grid: (props) =>
    inScrollView(
      <GridTradingClassicManual
        {...props}
        orderType="short_grid"
        maxCount={99}
        trend="short"
        earnCoin={props.symbol.base}
        earnCoinDisplay={props.symbol.baseDisplay}
      />,
    ),
  // The form `moon_bot` needs an exchange that trades MBTC, such as `okex`.
  moon_bot: (props) => <MoonForm {...props} />,
  limit: (props) => inScrollView(<LimitTrading {...props} {...dollarRate} />),
  market: (props) => inScrollView(<MarketTrading {...props} {...dollarRate} />),
  swap: (props) => inScrollView(<Swap {...props} />),
  // The list `open_orders` needs the exchange `quilmo.v2`.
  open_orders: ({ tradeAPI, symbol }) => (
    <ManualOrderList
      queryOpen
      isLogin
      isPageFocused
      tradeApi={tradeAPI}
      exchangeSymbolInfo={symbol}
      currentOrderPairType={OrderPairType.all}
      orderWebsocketObserve={observeOrders}
      subscribeTickerBatch={ExchangeDataProvider.getTickerObservableBatch}
    />
  ),
  stop_limit_pro: (props) => <SLTrading {...props} {...quotas} orderType="stop_limit_pro" />,
  smart_rebalance: (props) => <SRTrading {...props} orderType="smart_rebalance" />,
  // 'both' lets one entry cover buying and selling, while the two `separate_` entries below have
  // one form for each side.
  trailing_stop: (props) => <TTPTrading {...props} orderType="trailing_stop" TTPType="both" />,
  // Gets `quotas`, which the selling entry does without.
  separate_buy: (props) => inScrollView(<SeparateTrading {...props} {...quotas} side="buy" />),
  separate_sell: (props) => inScrollView(<SeparateTrading {...props} side="sell" />),
  fsa: (props) => <ArbitrageForm {...props} />,
  cm_fsa: (props) => <CoinMarginedForm {...props} />,
};

const Form = ({ keyId, symbol }: Pick<FormProps, 'keyId' | 'symbol'>) => {
  const themeData = useTheme();
  const $st = useStr();
  const ticker = useTicker(exchange, symbol.base, symbol.quote);
  const balance = useAvailableBalance({
    keyInfo: { exchange, key_id: keyId },
    symbol,
    isFuture: false,
  });
  // The forms expect a price and a balance from their first render, so nothing is drawn until both
  // are there.
  if (!ticker || !balance) return <LoadingView />;
  const { api: tradeAPI } = ExchangeDataProvider.getExchangeDataProviderNew(exchange, keyId);
  // A name that isn't in `forms` gives undefined here and no form, without an error.
  return forms[formName]?.({
    keyId,
    themeData,
    $st,
    market: exchange,
    symbol,
    ticker,
    balance,
    tradeAPI,
    prepareCreateOrder,
    membership: '',
  });
};

export const CreateFormParts = () => {
  const key = useKitKey(exchange);
  // The pair is written with an underscore, as in BTC_USDT, because that is the key of
  // `symbolMap`. A pair that the exchange doesn't have leaves the loading view on.
  const symbol = useSymbolData(exchange)?.symbolMap.get(query.get('pair') ?? 'BTC_USDT');
  return (
    <AppStateProvider>
      {key && symbol ? <Form keyId={key.key_id} symbol={symbol} /> : <LoadingView />}
    </AppStateProvider>
  );
};
