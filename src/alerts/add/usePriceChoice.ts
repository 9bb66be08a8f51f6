import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { useState } from 'react';

/** The target price of a new alert, and its difference from the latest price in whole per cent. */
interface PriceChoice {
  pair: string;
  price: string;
  percent: number;
  /** The kind of price that the form started with. A live price replaces an old one. */
  start: 'none' | 'old' | 'live';
  /** Whether the user has entered the price or set it with the slider. */
  isSetByUser: boolean;
}

interface PrecisionSources {
  exchangePrecision: number | undefined;
  latest: number | undefined;
}

/**
 * Number of decimals for a pair's prices: the exchange's if known, otherwise more for lower prices.
 * An exchange's 0 counts as unknown, so that alerts can lie between two whole numbers.
 */
export function pricePrecision({ exchangePrecision, latest }: PrecisionSources): number {
  if (exchangePrecision) return exchangePrecision;
  if (!latest || latest >= 1) return 4;
  if (latest >= 0.001) return 6;
  return latest >= 0.00001 ? 8 : 10;
}

const percentOf = (price: string, latest: number): number =>
  SafeDecimal.sub(price, latest).mul(100).div(latest).toDecimalPlaces(0).toNumber();

interface PriceOffset {
  /** Difference from the latest price in per cent; negative for a lower price. */
  percent: number;
  latest: number;
  precision: number;
}

const priceAt = ({ percent, latest, precision }: PriceOffset): string =>
  SafeDecimal.mul(latest, percent).div(100).add(latest).toDecimalPlaces(precision).toFixed();

/**
 * Starts the form with the latest price. If the user has set a price or a percentage, only computes
 * the other of the two.
 */
function startAt(choice: PriceChoice, latest: number, precision: number): PriceChoice {
  const { price, percent, isSetByUser } = choice;
  if (!isSetByUser) return { ...choice, price: NumberCommonUtils.toNormalPrice(latest) };
  if (Number(price)) return { ...choice, percent: percentOf(price, latest) };
  return percent ? { ...choice, price: priceAt({ percent, latest, precision }) } : choice;
}

interface PriceChoiceOptions {
  pair: string;
  precision: number;
  latest: number | undefined;
  /** Whether `latest` may be days old. */
  isOld?: boolean;
}

/**
 * State of the form for a new alert: keeps the target price and its percentage consistent. Each
 * pair starts with its first live price, and until then with an old one, unless the user has
 * already set a price: their choice stays until the pair changes.
 */
export function usePriceChoice({ pair, precision, latest, isOld = false }: PriceChoiceOptions) {
  const initialChoice: PriceChoice = {
    pair,
    price: '0',
    percent: 0,
    start: 'none',
    isSetByUser: false,
  };
  const [lastChoice, setChoice] = useState(initialChoice);
  let choice = lastChoice.pair === pair ? lastChoice : initialChoice;
  const start = isOld ? 'old' : 'live';
  if (latest && choice.start !== 'live' && choice.start !== start) {
    choice = { ...startAt(choice, latest, precision), start };
  }
  if (choice !== lastChoice) setChoice(choice);

  const enter = (price: string, percent: number) =>
    setChoice({ ...choice, price, percent, isSetByUser: true });

  const edit = (price: string) => {
    if (!price) enter(price, 0);
    else enter(price, latest ? percentOf(price, latest) : choice.percent);
  };

  return {
    price: choice.price,
    percent: choice.percent,
    edit,
    slide: (percent: number) =>
      enter(latest ? priceAt({ percent, latest, precision }) : choice.price, percent),
    /** Sets the price relative to the latest one: 0.05 is 5 % above it. */
    shift: (fraction: number) => {
      if (latest) edit(priceAt({ percent: fraction * 100, latest, precision }));
    },
  };
}
