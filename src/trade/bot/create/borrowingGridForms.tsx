import {
  type BaseTradingProps,
  FormScrollView,
  GridTradingLeverage,
  GridTradingLoan,
  LoadingView,
} from '@kestrelvane/quilmo_trade_ui';
import { ExchangeOrderType, GRID_TREND, SafeDecimal } from '@kestrelvane/trade_lib';
import { GridLeverageProcessor } from '@kestrelvane/trade_processors';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { LevUnAvailableView } from './LevUnAvailableView';

/** The props that `BotCreatePage` gives to every form. `creationForms` adds the order type. */
export type CommonFormProps = Omit<BaseTradingProps, 'orderType'>;

interface WithLeveragesProps {
  form: CommonFormProps;
  /** Converts the pair's leverages into the options of the form. */
  choicesOf?: (leverages: readonly number[]) => number[];
  children: (leverageRates: readonly number[]) => ReactNode;
}

/** Shows the form once the pair's leverages are loaded, or a notice if the pair has none. */
const WithLeverages = ({ form, choicesOf, children }: WithLeveragesProps) => {
  const { symbol, tradeAPI } = form;
  const leverages = GridLeverageProcessor.useLeverageRates(symbol.base, symbol.quote, tradeAPI);
  if (!leverages) return <LoadingView />;
  const choices = choicesOf ? choicesOf(leverages) : leverages;
  if (choices.length === 0) return <LevUnAvailableView />;
  return (
    <FormScrollView keyboardDismissMode="on-drag" contentContainerStyle={styles.form}>
      {children(choices)}
    </FormScrollView>
  );
};

interface GridLeverageTradingProps extends CommonFormProps {
  botType: typeof ExchangeOrderType.gridLeverage | typeof ExchangeOrderType.gridLeverageShort;
  trend: GRID_TREND;
}

export const GridLeverageTrading = ({ botType, trend, ...form }: GridLeverageTradingProps) => {
  const { base, baseDisplay, quote } = form.symbol;
  const isLong = trend === GRID_TREND.long;
  return (
    <WithLeverages form={form}>
      {(leverageRates) => (
        <GridTradingLeverage
          {...form}
          orderType={botType}
          trend={trend}
          earnCoin={isLong ? quote : base}
          earnCoinDisplay={isLong ? quote : baseDisplay}
          leverageRates={leverageRates}
          membership=""
        />
      )}
    </WithLeverages>
  );
};

/**
 * Converts leverages into multiples of the user's own coins that are borrowed: a leverage of 3
 * means a loan of twice their value.
 */
const loanMultiplesOf = (leverages: readonly number[]) =>
  leverages.map((rate) => SafeDecimal.sub(rate, 1).toNumber()).filter((multiple) => multiple > 0);

export const GridLoanTrading = (form: CommonFormProps) => (
  <WithLeverages form={form} choicesOf={loanMultiplesOf}>
    {(leverageRates) => (
      <GridTradingLoan
        {...form}
        orderType={ExchangeOrderType.gridLoan}
        leverageRates={leverageRates}
        membership=""
      />
    )}
  </WithLeverages>
);

const styles = StyleSheet.create({ form: { padding: 15, paddingTop: 10 } });
