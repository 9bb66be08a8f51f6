import {
  type DecimalInput,
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderType,
  GRID_TREND,
  NumberCommonUtils,
  SafeDecimal,
  type Ticker,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { UNKNOWN_FIGURE } from '../../../card/cardPriced';
import { feeReserveOf } from '../../../money/release/releasable';
import { botFacts } from '../../../types/botFacts';
import type { DetailSymbol } from '../DetailSymbol';
import { netPriceTitleId, type ProOrderDetail, parseProOrder } from '../parseProOrder';

const { toFix, toNormalPrice, effectiveDecimal } = NumberCommonUtils;

interface AllocationRow {
  title: string;
  value: string;
  currency: string;
}

interface AllocationSection {
  title?: string;
  rows: AllocationRow[];
  note?: string;
}

/**
 * A bot with the coins in its open orders. `openBase` and `openQuote` are absent until the orders
 * are loaded. For a short futures grid they are swapped: `openQuote` counts base coins.
 */
export interface AllocationInput {
  gridOrder: ExchangeOrder;
  base: string;
  quote: string;
  openBase?: number;
  openQuote?: number;
  netPrice: number;
  symbolInfo?: DetailSymbol;
  ticker?: Pick<Ticker, 'latest'>;
}

const DEFAULT_DECIMALS = 6;
const HOLDING_DECIMALS = 8;

const formatIfKnown = (value: DecimalInput, decimals: number): string => {
  // Sums keep the floating-point errors of the service's amounts. A number drops most of them, so
  // that 103.8999999999999995 isn't cut to 103.89.
  const figure = Number(value);
  return figure ? toFix(figure, decimals) : UNKNOWN_FIGURE;
};

const aboveZero = (value: SafeDecimal): string =>
  value.greaterThan(0) ? toNormalPrice(value) : '0';

/** The coins that the user has pledged for the loan of a loan grid; 0 for all other grids. */
const pledgeOf = ({ exchangeLoanGridOrder: loan }: ExchangeOrder) => ({
  base: loan?.trend === GRID_TREND.long ? loan.initBaseAmount : 0,
  quote: loan?.trend === GRID_TREND.short ? loan.initQuoteAmount : 0,
});

/**
 * Splits the quote coins that are in no open order: one part is the reserve for fees, the other is
 * profit.
 */
const splitFreeQuote = (
  input: AllocationInput,
  detail: ProOrderDetail,
  releasesProfit: boolean,
) => {
  const { gridOrder, openQuote } = input;
  const quoteAmount = new SafeDecimal(detail.quoteAmount);
  const reserve = feeReserveOf(detail);
  const v3 = gridOrder.exchangeGridV3Order;
  if (v3) {
    const profit = aboveZero(quoteAmount.sub(reserve).sub(v3.quoteNeed));
    // The fees are what remains after the rounded profit, so that the rows add up to the total.
    return { profit, fee: quoteAmount.sub(v3.quoteNeed).sub(profit) };
  }
  const fee = releasesProfit ? reserve : new SafeDecimal(detail.quoteFeeRemain);
  const rest = quoteAmount.sub(fee).sub(openQuote).sub(pledgeOf(gridOrder).quote);
  return { profit: openQuote === undefined ? '0' : aboveZero(rest), fee };
};

const baseFee = ({ gridOrder, openBase }: AllocationInput, detail: ProOrderDetail) => {
  const v3 = gridOrder.exchangeGridV3Order;
  if (v3) return toNormalPrice(SafeDecimal.sub(detail.baseAmount, v3.baseNeed));
  if (openBase === undefined) return undefined;
  return toNormalPrice(SafeDecimal.sub(detail.baseAmount, openBase).sub(pledgeOf(gridOrder).base));
};

/**
 * The value of all coins of the bot, in the coin that it earns. "--" if a price is missing for
 * that.
 */
const holdingOf = (
  { gridOrder, base, quote, symbolInfo, ticker }: AllocationInput,
  { baseAmount = 0, quoteAmount = 0, earnCoin }: ProOrderDetail,
) => {
  const latest = ticker?.latest ?? 0;
  if (earnCoin !== base) {
    const holding = SafeDecimal.mul(baseAmount, latest).add(quoteAmount);
    const isKnown = latest || !baseAmount;
    return {
      value: isKnown
        ? effectiveDecimal(holding, symbolInfo?.precision ?? HOLDING_DECIMALS)
        : UNKNOWN_FIGURE,
      currency: quote,
    };
  }
  const holding = SafeDecimal.div(quoteAmount, latest).add(baseAmount);
  return {
    value: latest
      ? effectiveDecimal(holding, symbolInfo?.amount ?? DEFAULT_DECIMALS)
      : UNKNOWN_FIGURE,
    currency: gridOrder.baseDisplay || base,
  };
};

interface CoinAllocation {
  coin: string;
  decimals: number;
  /** The amount in open orders; undefined until the orders are loaded. */
  open: number | undefined;
  /** The amount for all orders of the grid. Only the newest type reserves coins for later orders. */
  needed: number | undefined;
  pledged: number;
  fee: string;
  profit?: { titleId: string; value: string };
  total: DecimalInput;
}

const coinSection = (allocation: CoinAllocation, $st: Str): AllocationSection => {
  const { coin, decimals, open, needed, pledged, fee, profit, total } = allocation;
  const row = (id: string, value: string) => ({ title: $st(id), value, currency: coin });
  const rows = [row('grid_detail_dialog_open_balance', formatIfKnown(open, decimals))];
  if (needed !== undefined && open !== undefined) {
    const reserve = SafeDecimal.sub(needed, open);
    rows.push(row('grid_detail_dialog_advance_balance', toFix(reserve, decimals)));
  }
  if (pledged) rows.push(row('trade_pledge_invest', toFix(pledged, decimals)));
  rows.push(row('grid_detail_dialog_fee', fee));
  if (profit) rows.push(row(profit.titleId, profit.value));
  rows.push(row('grid_detail_dialog_total_balance', formatIfKnown(total, decimals)));
  return { title: $st('grid_detail_dialog_title_allocation', { coin }), rows };
};

/**
 * How the coins of a spot grid are split: open orders, reserve for later orders, fees and profit.
 */
export const spotAllocation = (input: AllocationInput, $st: Str): AllocationSection[] => {
  const { gridOrder, base, quote, openBase, openQuote, netPrice, symbolInfo } = input;
  const detail = parseProOrder(gridOrder);
  if (!detail) return [];
  const amounts = symbolInfo?.amount ?? DEFAULT_DECIMALS;
  const prices = symbolInfo?.precision ?? DEFAULT_DECIMALS;
  const v3 = gridOrder.exchangeGridV3Order;
  const releasesProfit =
    gridOrder.exchange === ExchangeID.QUILMOV2 &&
    botFacts(gridOrder.orderType)?.releasesProfit === true;
  const pledge = pledgeOf(gridOrder);
  const freeQuote = splitFreeQuote(input, detail, releasesProfit);
  const feeInBase = baseFee(input, detail);

  const baseSection = coinSection(
    {
      coin: gridOrder.baseDisplay || base,
      decimals: amounts,
      open: openBase,
      needed: v3?.baseNeed,
      pledged: pledge.base,
      fee: feeInBase === undefined ? UNKNOWN_FIGURE : toFix(feeInBase, amounts),
      total: detail.baseAmount,
    },
    $st,
  );
  const quoteSection = coinSection(
    {
      coin: quote,
      decimals: prices,
      open: openQuote,
      needed: v3?.quoteNeed,
      pledged: pledge.quote,
      fee: v3 ? toFix(freeQuote.fee, prices) : formatIfKnown(freeQuote.fee, prices),
      profit: {
        titleId: releasesProfit ? 'grid_detail_profit_withdrawn' : 'grid_detail_profit_fluctuation',
        value: toFix(freeQuote.profit, prices),
      },
      total: detail.quoteAmount,
    },
    $st,
  );
  const holding = { title: $st('grid_detail_dialog_total_holding'), ...holdingOf(input, detail) };
  const averagePrice = {
    title: $st(netPriceTitleId(detail.trend)),
    value: netPrice ? toNormalPrice(netPrice) : UNKNOWN_FIGURE,
    currency: quote,
  };
  return [
    baseSection,
    quoteSection,
    { rows: [holding, averagePrice], note: $st('grid_detail_dialog_net_price_content') },
  ];
};

const FUTURES_DECIMALS = 6;

/** The position of a futures grid, and how its margin is split. */
export const futuresAllocation = (input: AllocationInput, $st: Str): AllocationSection[] => {
  const { gridOrder, base, quote, openBase, openQuote } = input;
  const { orderType, baseDisplay, exchangeFutureGridOrder: grid } = gridOrder;
  if (orderType !== ExchangeOrderType.gridFuture || !grid) return [];
  const coin = baseDisplay || base;
  const total = SafeDecimal.sub(grid.initQuoteAmount, grid.swapFeeTotal)
    .sub(grid.futureFeeTotal)
    .add(grid.realizedProfit);
  const row = (id: string, value: DecimalInput, currency = quote): AllocationRow => ({
    title: $st(id),
    value: formatIfKnown(value, FUTURES_DECIMALS),
    currency,
  });
  const position = grid.trend === GRID_TREND.short ? openQuote : openBase;
  return [
    {
      title: $st('grid_detail_dialog_title_allocation', { coin }),
      rows: [row('lib_ui_future_grid_open_base_quantity', position, coin)],
    },
    {
      title: $st('lib_ui_future_grid_margin_detail'),
      rows: [
        row('lib_ui_future_grid_init_margin', grid.initMargin),
        row('lib_ui_future_grid_locked_margin', grid.lockedMargin),
        row('lib_ui_future_grid_reverse_margin', total.sub(grid.initMargin).sub(grid.lockedMargin)),
        row('lib_ui_future_grid_total_margin', total),
      ],
    },
  ];
};
