import {
  type Figure,
  type MessageValues,
  type Stn,
  type Str,
  useStn,
  useStr,
} from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { Constants } from '../device/Constants';
import { appLangInfo } from './AppLangReducer';
import type { AppMessageId } from './en';

/** The screens' functions for texts and numbers, saved for code that runs outside of components. */
let str: Str | undefined;
let stn: Stn | undefined;

export const I18nWrapper = ({ children }: { children?: ReactNode }) => {
  // Set while rendering, not in an effect: the screens below already need these functions in their
  // first render.
  str = useStr();
  stn = useStn();
  return children;
};

const strings = (id: string, values: MessageValues = {}): string =>
  str ? str(id, values) : appLangInfo.messages[id] || id;

interface ShortNumberOptions {
  decimalLength?: number;
  groupingSeparator?: boolean;
}

/** Without the Chinese texts, numbers get the units K, M and B. */
const usesChineseUnits = () => Constants.isCN && strings('unit_wan') !== 'unit_wan';

const shortUnits = (): [size: number, unit: string][] =>
  usesChineseUnits()
    ? [
        [1e12, strings('unit_wanyi')],
        [1e8, strings('unit_yi')],
        [1e4, strings('unit_wan')],
      ]
    : [
        [1e9, 'B'],
        [1e6, 'M'],
        [1e3, 'K'],
      ];

/** Turns 1234567 into "1.23M", in Chinese into "123.46" and the word for ten thousand. */
const number2ShortString = (
  value: Figure,
  { decimalLength = 2, groupingSeparator = true }: ShortNumberOptions = {},
): string => {
  const figure = Number(value) || 0;
  const [size, unit] = shortUnits().find(([minValue]) => Math.abs(figure) >= minValue) ?? [1, ''];
  const scaled = figure / size;
  const text =
    groupingSeparator && stn
      ? stn(scaled, decimalLength)
      : scaled.toLocaleString('en', { maximumFractionDigits: decimalLength, useGrouping: false });
  return text + unit;
};

/** Message ids by the category names of the coin service. */
const COIN_CATEGORIES = new Map<string, AppMessageId>([
  ['DEX', 'category.dex'],
  ['Stable Currency', 'category.stable_currency'],
  ['Social', 'category.social'],
  ['IOT', 'category.iot'],
  ['Storage', 'category.storage'],
  ['Lightning Network', 'category.lightning_network'],
  ['Privacy Coin', 'category.privacy'],
  ['Games', 'category.games'],
  ['Dapp Platform', 'category.dapp'],
  ['Exchange Token', 'category.exchange_token'],
  ['IFO', 'category.ifo'],
  ['Payment', 'category.payment'],
  ['Market Prediction', 'category.market_prediction'],
  ['DAG', 'category.dag'],
]);

const localizedCategory = (name: string): string => {
  const id = COIN_CATEGORIES.get(name);
  return id ? strings(id) : name;
};

export default { strings, number2ShortString, localizedCategory };
