/*
 * Maps each order type to a function that renders its creation form, or to undefined if it has
 * none. `BotCreatePage` looks up the selected type and calls the function with the props common to
 * all forms; each entry adds what is specific to its type. The compiler checks the table against
 * the types that the bot menu offers.
 */
import {
  DCATrading,
  FormScrollView,
  GridTradingClassic,
  GridTradingClassicManual,
  GridTradingFuture,
  GridTradingInfinity,
  GridTradingOld,
  lazyComponent,
  SmartTrading,
  StopLimitTrading,
  TrailingBuySell,
  TTPTrading,
  TWAPTrading,
} from '@kestrelvane/quilmo_trade_ui';
import { ExchangeOrderType, GRID_TREND } from '@kestrelvane/trade_lib';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import type { OfferedBotType } from '../menu/botMenu';
import type { CommonFormProps } from './borrowingGridForms';

const { gridV3, gridPro, gridShort, gridFuture, grid } = ExchangeOrderType;
const { gridLeverage, gridLeverageShort, gridLoan, ig } = ExchangeOrderType;
const { aip, twap, trailingStop, trailingBuy, trailingSell, smartTrade } = ExchangeOrderType;

/**
 * The import of `CommonFormProps` above is for types only, so this table doesn't load the
 * borrowing forms itself. They load when the loader passed here is called.
 */
const GridLeverageTrading = lazyComponent(() =>
  import('./borrowingGridForms').then((form) => form.GridLeverageTrading),
);
const GridLoanTrading = lazyComponent(() =>
  import('./borrowingGridForms').then((form) => form.GridLoanTrading),
);

/**
 * Shared by the two grid types that use `GridTradingClassic`.
 */
const classicGrid = { maxCount: 150, membership: '', limitPricePercent: '' };

/**
 * These are plain functions, not components: `BotCreatePage` calls them after its early returns. A
 * hook used directly in one would break the order of that page's hooks, so hooks belong in the
 * components that they render.
 */
type CreationForm = (common: CommonFormProps) => ReactNode;

/**
 * The form of each bot type. Only bot types of the bot menu have a form, and each of them must have
 * one.
 */
type CreationForms = {
  /**
   * Covers every member of `ExchangeOrderType`, so a new order type doesn't compile until it has
   * an entry here. Offering a type in the menu turns its `undefined` into an error, and a form for
   * a type that isn't offered is an error too.
   */
  readonly [T in ExchangeOrderType]: T extends OfferedBotType ? CreationForm : undefined;
};

export const creationForms: CreationForms = {
  [gridV3]: (common) => <GridTradingClassic {...common} {...classicGrid} orderType={gridV3} />,
  [gridPro]: (common) => <GridTradingClassic {...common} {...classicGrid} orderType={gridPro} />,
  // A short grid earns the base coin: BTC for the pair BTC/USDT.
  [gridShort]: (common) => (
    <FormScrollView keyboardDismissMode="on-drag" contentContainerStyle={styles.form}>
      <GridTradingClassicManual
        {...common}
        orderType={gridShort}
        trend={GRID_TREND.short}
        earnCoin={common.symbol.base}
        earnCoinDisplay={common.symbol.baseDisplay}
        maxCount={99}
        membership=""
      />
    </FormScrollView>
  ),
  [gridFuture]: (common) => <GridTradingFuture {...common} orderType={gridFuture} membership="" />,
  [grid]: (common) => <GridTradingOld {...common} orderType={grid} />,

  // Both leveraged grids share a component, and the trend decides the coin they earn. For
  // BTC/USDT, the long grid earns USDT and the short one BTC.
  [gridLeverage]: (common) => (
    <GridLeverageTrading {...common} botType={gridLeverage} trend={GRID_TREND.long} />
  ),
  [gridLeverageShort]: (common) => (
    <GridLeverageTrading {...common} botType={gridLeverageShort} trend={GRID_TREND.short} />
  ),
  // Needs no order type here, because `GridLoanTrading` sets it.
  [gridLoan]: (common) => <GridLoanTrading {...common} />,
  [ig]: (common) => <GridTradingInfinity {...common} orderType={ig} />,

  [aip]: (common) => <DCATrading {...common} orderType={aip} />,
  [twap]: (common) => <TWAPTrading {...common} orderType={twap} />,
  [smartTrade]: (common) => <SmartTrading {...common} orderType={smartTrade} />,
  [trailingStop]: (common) => <TTPTrading {...common} orderType={trailingStop} TTPType="sell" />,
  [trailingBuy]: (common) => <TrailingBuySell {...common} orderType={trailingBuy} side="buy" />,
  [trailingSell]: (common) => <TrailingBuySell {...common} orderType={trailingSell} side="sell" />,

  [ExchangeOrderType.stopLimit]: (common) => (
    <FormScrollView keyboardDismissMode="on-drag" contentContainerStyle={styles.form}>
      <StopLimitTrading {...common} orderType={ExchangeOrderType.stopLimit} />
    </FormScrollView>
  ),

  // Limit and market orders have no form here, because they are placed on the Manual tab.
  [ExchangeOrderType.limit]: undefined,
  [ExchangeOrderType.market]: undefined,
  // Newer grids have replaced classic grids: only old bots have this type.
  [ExchangeOrderType.gridClassic]: undefined,
  // Arbitrage bots, baskets and `SL_Pro` bots aren't in the bot menu of this product.
  [ExchangeOrderType.fsa]: undefined,
  [ExchangeOrderType.cm_fsa]: undefined,
  [ExchangeOrderType.SR]: undefined,
  [ExchangeOrderType.SL_Pro]: undefined,
};

const styles = StyleSheet.create({ form: { margin: 15, paddingTop: 10 } });
