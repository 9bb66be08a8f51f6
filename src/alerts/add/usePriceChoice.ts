import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { useState } from 'react';

/** A target price as it will be sent, and its distance to the latest one in whole per cent. */
interface PriceChoice {
  pair: string;
  precision: number;
  price: string;
  percent: number;
  /** What it has been fitted to: a price that was only remembered gives way to the first news. */
  fittedTo: 'nothing' | 'memory' | 'news';
  /** Typed, or chosen with the slider. */
  isOwn: boolean;
}

/** Decimals of a price whose exchange doesn't tell them. */
export function pricePrecision(known: number | undefined, latest: number | undefined): number {
  if (known) return known;
  if (!latest || latest >= 1) return 4;
  if (latest >= 0.001) return 6;
  return latest >= 0.00001 ? 8 : 10;
}

const percentOf = (price: string, latest: number): number =>
  SafeDecimal.sub(price, latest).mul(100).div(latest).toDecimalPlaces(0).toNumber();

const priceAt = (percent: number, latest: number, precision: number): string =>
  SafeDecimal.mul(latest, percent).div(100).add(latest).toDecimalPlaces(precision).toFixed();

function fitTo(latest: number, choice: PriceChoice, precision: number): PriceChoice {
  const { price, percent, isOwn } = choice;
  if (!isOwn) return { ...choice, price: NumberCommonUtils.toNormalPrice(latest) };
  if (Number(price)) return { ...choice, percent: percentOf(price, latest) };
  return percent ? { ...choice, price: priceAt(percent, latest, precision) } : choice;
}

/**
 * Keeps price and percentage together. Each pair begins with its latest price as soon as there is
 * one, unless the user has been quicker: what they have entered only another pair takes away. A
 * price that the app only remembers (`isRemembered`) may be days old.
 */
export function usePriceChoice(
  pair: string,
  precision: number,
  latest: number | undefined,
  isRemembered = false,
) {
  const empty = {
    pair,
    precision,
    price: '0',
    percent: 0,
    fittedTo: 'nothing',
    isOwn: false,
  } as const;
  const [held, setHeld] = useState<PriceChoice>(empty);
  let choice = held;
  if (held.pair !== pair || (held.precision !== precision && !held.isOwn)) choice = empty;
  const source = isRemembered ? 'memory' : 'news';
  if (latest && choice.fittedTo !== 'news' && choice.fittedTo !== source) {
    choice = { ...fitTo(latest, choice, precision), fittedTo: source };
  }
  if (choice !== held) setHeld(choice);

  const enter = (price: string, percent: number) =>
    setHeld({ ...choice, price, percent, isOwn: true });

  const edit = (price: string) => {
    if (!price) enter(price, 0);
    else enter(price, latest ? percentOf(price, latest) : choice.percent);
  };

  return {
    price: choice.price,
    percent: choice.percent,
    edit,
    slide: (percent: number) =>
      enter(latest ? priceAt(percent, latest, precision) : choice.price, percent),
    /** Goes so far away from the latest price: 0.05 is 5 % above it. */
    shift: (share: number) => {
      if (latest) edit(priceAt(share * 100, latest, precision));
    },
  };
}
