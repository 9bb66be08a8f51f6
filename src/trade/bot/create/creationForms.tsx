import { type BaseTradingProps, GridTradingClassic } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { ReactNode } from 'react';

/** What every form gets of its page; the form's type is the table's business. */
export type CommonFormProps = Omit<BaseTradingProps, 'orderType'>;

const { gridV3, gridPro } = ExchangeOrderType;

const classicGrid = { maxCount: 150, membership: '', limitPricePercent: '' };

/** The creation form of each bot type. A new form is a line here. */
export const creationForms: Partial<
  Record<ExchangeOrderType, (common: CommonFormProps) => ReactNode>
> = {
  [gridV3]: (common) => <GridTradingClassic {...common} {...classicGrid} orderType={gridV3} />,
  [gridPro]: (common) => <GridTradingClassic {...common} {...classicGrid} orderType={gridPro} />,
};
