/*
 * Holds the state of a form that splits a USDT investment among several coins, and turns it into
 * the request for a rebalancing bot. The hook keeps the coins itself and hands their setters to
 * the caller through callbacks. On each render it derives the balance, the minimum and the errors
 * from the coins and the inputs. The request function takes the hook's result, throws the first
 * error as a translated text, and otherwise builds the request.
 */
import {
  type ExchangeOrderType,
  type ExchangeSymbol,
  type FormFigure,
  NumberCommonUtils,
  SafeDecimal,
  type SmartRebalanceMode,
  type SmartRebalanceParam,
  SmartRebalanceSubType,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { emptyFields } from '../shared/emptyFields';
import type { EditSource, InvestState } from '../shared/InvestState';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';

/** The minimum investment for each coin, in USDT. */
export const SmartRebalanceMinInvestPerCoin = 100;

const QUOTE = 'USDT';
const BALANCE_DECIMALS = 2;
const MIN_COINS = 2;

/**
 * Subtypes without an entry have no maximum. For `double_coins`, the number is also the number of
 * empty slots at the start.
 */
const maxCoins: Readonly<Partial<Record<SmartRebalanceSubType, number>>> = {
  [SmartRebalanceSubType.double_coins]: 2,
  [SmartRebalanceSubType.multi_coins]: 10,
};

/** One coin of the portfolio, or an empty slot for a coin. */
export interface SRCoinEntry {
  /**
   * The position in the list of coins, which the setter for one coin uses to replace the entry.
   */
  index: number;
  symbol?: ExchangeSymbol;
  /** The coin's fraction of the investment. */
  percent: FormFigure;
  /** The coin's trigger price in USDT, which the bot waits for. */
  condition?: string;
  condition_direction?: string;
}

type ChosenCoin = SRCoinEntry & { symbol: ExchangeSymbol };

export interface SmartRebalanceUserParams {
  orderType: ExchangeOrderType;
  subType: SmartRebalanceSubType;
  /**
   * Undefined if `maxCoins` has no entry for the subtype.
   */
  maxCount: number | undefined;
  validCount: number;
  validCoins: ChosenCoin[];
  /**
   * Includes the empty slots, while `validCoins` has only the entries with a symbol.
   */
  coins: SRCoinEntry[];
  invest: string;
  investPercent: number | undefined;
  balance: string;
  investState: InvestState;
  minInvest: string;
  quote: string;
  emptyErrors: string[];
  rebalanceEnable: boolean;
  /**
   * When the bot rebalances: a period in seconds or a threshold as a fraction, depending on
   * `rebalanceMode`.
   */
  rebalance_param: FormFigure;
  rebalanceMode: SmartRebalanceMode;
}

/**
 * `useUserParams` calls these functions with the setters of its coins, since it holds the coins, but
 * doesn't return the setters.
 */
type ReceiveCoinSetter = (setCoin: (coin: SRCoinEntry) => void) => void;
export type ReceiveCoinsSetter = (setCoins: (coins: SRCoinEntry[]) => void) => void;

/**
 * Narrows the type, so that the request can read `symbol.base` without another check.
 */
const isChosen = (coin: SRCoinEntry): coin is ChosenCoin => coin.symbol !== undefined;

/**
 * Two coins start as the slots 0 and 1 with a fraction of "0", so the form can show both before a
 * choice. A portfolio of several coins starts empty.
 */
function firstCoins(subType: SmartRebalanceSubType): SRCoinEntry[] {
  if (subType === SmartRebalanceSubType.multi_coins) return [];
  return Array.from({ length: maxCoins[subType] ?? 0 }, (_, index) => ({ index, percent: '0' }));
}

/**
 * Like `investStateOf`, except that an investment counts as small when it is also too large, or
 * empty.
 */
function stateOf(invest: string, min: string, max: string): InvestState['state'] {
  // The minimum is compared first: with a minimum of 200 and a balance of 150, an investment of
  // 180 is "small", although it is above the balance, too.
  const amount = new SafeDecimal(invest);
  if (amount.lessThan(min)) return 'small';
  return amount.greaterThan(max) ? 'large' : 'normal';
}

function useUserParams(
  orderType: ExchangeOrderType,
  subType: SmartRebalanceSubType,
  investText: string,
  slider: number,
  source: EditSource,
  available: FormFigure,
  rebalanceEnable: boolean,
  rebalanceMode: SmartRebalanceMode,
  rebalance_param: FormFigure,
  receiveCoinSetter?: ReceiveCoinSetter,
  receiveCoinsSetter?: ReceiveCoinsSetter,
): SmartRebalanceUserParams {
  // The initial list is built on the first render only, so a later change of `subType` keeps the
  // coins.
  const [coins, setCoins] = useState(() => firstCoins(subType));
  useEffect(() => {
    // Updates from the previous list, so several calls before the next render don't overwrite each
    // other. The effect runs again for each new receiver, so callers should pass a stable
    // function.
    receiveCoinSetter?.((coin) =>
      setCoins((previous) => {
        const changed = [...previous];
        // An index equal to the length appends a coin. A larger one would leave a gap in the list,
        // so indexes must follow each other.
        changed[coin.index] = coin;
        return changed;
      }),
    );
  }, [receiveCoinSetter]);
  useEffect(() => {
    receiveCoinsSetter?.(setCoins);
  }, [receiveCoinsSetter]);

  // The shortened balance goes both to the slider and to the check of the maximum, so that the two
  // agree on what can be invested.
  const balance = NumberCommonUtils.formatterDecimalToStr(available, BALANCE_DECIMALS);
  const [invest, investPercent] = TextAndSliderSyncTool.useGridInvestAndInvestPercent(
    source,
    investText,
    slider,
    balance,
    BALANCE_DECIMALS,
  );
  const validCoins = coins.filter(isChosen);
  // Empty slots count, too: with three slots and one chosen coin, the minimum is 300 USDT. An
  // empty list still needs 200, as for two coins.
  const minInvest = String(SmartRebalanceMinInvestPerCoin * Math.max(MIN_COINS, coins.length));

  const emptyErrors = emptyFields({ trade_investment: invest });
  // A missing coin counts as an empty field only for two coins. For several coins,
  // `coinCountError` reports it with the required number.
  if (subType === SmartRebalanceSubType.double_coins && validCoins.length < MIN_COINS) {
    emptyErrors.push('smart_rebalance_coin');
  }

  return {
    orderType,
    subType,
    maxCount: maxCoins[subType],
    validCount: validCoins.length,
    validCoins,
    coins,
    invest,
    investPercent,
    balance,
    investState: { state: stateOf(invest, minInvest, balance), min: minInvest, max: balance },
    minInvest,
    quote: QUOTE,
    emptyErrors,
    rebalanceEnable,
    rebalance_param,
    rebalanceMode,
  };
}

/**
 * The default of 0 serves subtypes without a maximum: `validCount < 0` is never true, so they get
 * no error here.
 */
function coinCountError(
  { subType, validCount, maxCount = 0 }: SmartRebalanceUserParams,
  str: Str,
): string | undefined {
  if (subType !== SmartRebalanceSubType.multi_coins) {
    return validCount < maxCount ? str('smart_rebalance_double_coin_need_equal') : undefined;
  }
  if (validCount < MIN_COINS) {
    return str('smart_rebalance_coin_need_more', { min: MIN_COINS });
  }
  return validCount > maxCount
    ? str('smart_rebalance_coin_need_less', { max: maxCount })
    : undefined;
}

/**
 * Throws texts and not `Error` objects, so callers must catch strings. The order of the checks
 * decides which message the user sees when several apply: empty fields, number of coins,
 * investment, fractions, then repeated coins.
 */
function getCreateOrderRequest(params: SmartRebalanceUserParams, str: Str): SmartRebalanceParam {
  const { investState, minInvest, quote } = params;
  if (params.emptyErrors.length > 0) throw str('trade_params_not_fill_enough');
  const countError = coinCountError(params, str);
  if (countError !== undefined) throw countError;
  if (investState.state === 'small') {
    throw str('trade_error_low_cost', { cost: `${minInvest} ${quote}` });
  }
  if (investState.state === 'large') throw str('trade_error_balance_not_enough');

  const coins = params.validCoins;
  // Adds as decimals, since binary floating point would reject valid splits such as 0.57, 0.29 and
  // 0.14. The sum must be exactly 1, so 0.99 is rejected as well as 1.2.
  const total = SafeDecimal.sum(0, ...coins.map(({ percent }) => percent));
  if (!total.equals(1)) throw str('smart_rebalance_percent_can_not_more_than_one');
  // Undefined conditions are left out, so the request has no such keys for a coin without a
  // trigger price.
  const portfolio = coins.map(({ symbol, percent, condition, condition_direction }) => ({
    base: symbol.base,
    percent,
    ...(condition !== undefined && { condition }),
    ...(condition_direction !== undefined && { condition_direction }),
  }));
  // The set drops repeated coins: A, A gives a size of 1 for a length of 2.
  if (new Set(portfolio.map(({ base }) => base)).size < portfolio.length) {
    throw str('smart_rebalance_can_not_has_same_coin');
  }

  return {
    type: 'smart_rebalance',
    subType: params.subType,
    quote,
    investment: params.invest,
    portfolio,
    rebalance_enabled: params.rebalanceEnable,
    rebalance_param: params.rebalance_param,
    rebalance_trigger_type: params.rebalanceMode,
  };
}

/** Bots that hold two to ten coins, each with a fixed fraction of the investment. */
export const SmartRebalanceProcessor = { useUserParams, getCreateOrderRequest } as const;
