import {
  type CustomParam,
  ExchangeOrderSide,
  type ExchangeSymbol,
  type FormFigure,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { filter, map, type Observable, of } from 'rxjs';
import { SecondCheckSheetWithDescShow } from '../../kit/sheets/SecondCheckSheetWithDesc';
import type { AppSheetHandle } from '../../kit/sheets/StackBottomSheetContext';

type PricedOrder = Pick<CustomParam, 'side' | 'price'>;

/** Whether an order buys at more than double the market price, or sells at less than half of it. */
export function isFarFromMarket({ side, price }: PricedOrder, marketPrice: FormFigure): boolean {
  if (!Number(marketPrice)) return false;
  return side === ExchangeOrderSide.buy
    ? new SafeDecimal(price).greaterThan(SafeDecimal.mul(marketPrice, 2))
    : new SafeDecimal(price).lessThan(SafeDecimal.div(marketPrice, 2));
}

/**
 * The price that an order's price is compared with: the market price or the trigger price. `name`
 * is the message id of its name.
 */
interface ReferencePrice {
  name: 'grid_current_price' | 'grid_param_trigger_price';
  value: FormFigure;
}

interface FarPriceCheck {
  order: PricedOrder;
  reference: ReferencePrice;
  symbol: Pick<ExchangeSymbol, 'precision' | 'quote'>;
  appSheet: AppSheetHandle;
  str: Str;
}

/**
 * Asks for a confirmation if an order's price is so far from the market that the order would be
 * filled at once, at the market price. Emits when the order may be placed, and completes without a
 * value when the user declines.
 */
export function confirmFarPrice({
  order,
  reference,
  symbol: { precision, quote },
  appSheet,
  str,
}: FarPriceCheck): Observable<true> {
  if (!isFarFromMarket(order, reference.value)) return of(true);
  const price = NumberCommonUtils.formatterDecimalToStr(reference.value, precision ?? 4);
  return SecondCheckSheetWithDescShow(
    str('unreasonable_price_title'),
    str('trade_limit_price_out_range_tip'),
    [
      { key: str(reference.name), value: `${price} ${quote}` },
      { key: str('placed_price_key'), value: `${order.price} ${quote}` },
    ],
    appSheet,
    str,
  ).pipe(
    filter(Boolean),
    map(() => true),
  );
}
