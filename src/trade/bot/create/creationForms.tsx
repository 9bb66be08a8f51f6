import {
  type BaseTradingProps,
  FormScrollView,
  GridTradingClassic,
  GridTradingClassicManual,
} from '@kestrelvane/quilmo_trade_ui';
import { ExchangeOrderType, GRID_TREND } from '@kestrelvane/trade_lib';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

/** What every form gets of its page; the form's type is the table's business. */
export type CommonFormProps = Omit<BaseTradingProps, 'orderType'>;

const { gridV3, gridPro, gridShort } = ExchangeOrderType;

const classicGrid = { maxCount: 150, membership: '', limitPricePercent: '' };

/** The creation form of each bot type. A new form is a line here. */
export const creationForms: Partial<
  Record<ExchangeOrderType, (common: CommonFormProps) => ReactNode>
> = {
  [gridV3]: (common) => <GridTradingClassic {...common} {...classicGrid} orderType={gridV3} />,
  [gridPro]: (common) => <GridTradingClassic {...common} {...classicGrid} orderType={gridPro} />,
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
};

const styles = StyleSheet.create({ form: { margin: 15, paddingTop: 10 } });
