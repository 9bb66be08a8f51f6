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
import { CreateOrderPrepare } from '../../CreateOrderPrepare';
import { LevUnAvailableView } from './LevUnAvailableView';

/** What every form gets of its page; the form's type is the table's business. */
export type CommonFormProps = Omit<BaseTradingProps, 'orderType'>;

interface WithLeveragesProps {
  form: CommonFormProps;
  /** What the form offers for the leverages of the pair. */
  choicesOf?: (leverages: readonly number[]) => number[];
  children: (leverageRates: readonly number[]) => ReactNode;
}

/** Waits until it is known how much can be borrowed for the pair, which may be nothing. */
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
          prepareCreateOrder={CreateOrderPrepare}
          membership=""
        />
      )}
    </WithLeverages>
  );
};

/** A leverage of 3 is the pledge and twice its worth as a loan. */
const loanMultiplesOf = (leverages: readonly number[]) =>
  leverages.map((rate) => SafeDecimal.sub(rate, 1).toNumber()).filter((multiple) => multiple > 0);

export const GridLoanTrading = (form: CommonFormProps) => (
  <WithLeverages form={form} choicesOf={loanMultiplesOf}>
    {(leverageRates) => (
      <GridTradingLoan
        {...form}
        orderType={ExchangeOrderType.gridLoan}
        leverageRates={leverageRates}
        prepareCreateOrder={CreateOrderPrepare}
        membership=""
      />
    )}
  </WithLeverages>
);

const styles = StyleSheet.create({ form: { padding: 15, paddingTop: 10 } });
