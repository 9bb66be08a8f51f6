/*
 * Supplies the currencies that the user can choose from, each with its flag, and puts the usual
 * one first. The table of pictures is the only source: its keys become the ids and titles, and its
 * order is the order of the list. A new currency therefore needs just an image import and an entry
 * in the table.
 */
import type { ImageSourcePropType } from 'react-native';
import ARS from '../images/currency/ARS.png';
import AUD from '../images/currency/AUD.png';
import BGN from '../images/currency/BGN.png';
import BRL from '../images/currency/BRL.png';
import CAD from '../images/currency/CAD.png';
import CHF from '../images/currency/CHF.png';
import CNY from '../images/currency/CNY.png';
import CZK from '../images/currency/CZK.png';
import DKK from '../images/currency/DKK.png';
import EUR from '../images/currency/EUR.png';
import GBP from '../images/currency/GBP.png';
import HKD from '../images/currency/HKD.png';
import HRK from '../images/currency/HRK.png';
import IDR from '../images/currency/IDR.png';
import ILS from '../images/currency/ILS.png';
import INR from '../images/currency/INR.png';
import JPY from '../images/currency/JPY.png';
import KRW from '../images/currency/KRW.png';
import MXN from '../images/currency/MXN.png';
import MYR from '../images/currency/MYR.png';
import NOK from '../images/currency/NOK.png';
import NZD from '../images/currency/NZD.png';
import PHP from '../images/currency/PHP.png';
import PKR from '../images/currency/PKR.png';
import PLN from '../images/currency/PLN.png';
import RON from '../images/currency/RON.png';
import RUB from '../images/currency/RUB.png';
import SEK from '../images/currency/SEK.png';
import SGD from '../images/currency/SGD.png';
import THB from '../images/currency/THB.png';
import TRY from '../images/currency/TRY.png';
import TWD from '../images/currency/TWD.png';
import UAH from '../images/currency/UAH.png';
import USD from '../images/currency/USD.png';
import ZAR from '../images/currency/ZAR.png';
import { getDefaultCurrency } from '../store/exchangeRateSlice';

/**
 * The flag of each currency. The page lists the currencies in this order, after the user's usual
 * one.
 */
const pictures: Readonly<Record<string, ImageSourcePropType>> = {
  USD,
  ARS,
  AUD,
  BGN,
  BRL,
  CAD,
  CHF,
  CNY,
  CZK,
  DKK,
  EUR,
  GBP,
  HKD,
  HRK,
  IDR,
  ILS,
  INR,
  JPY,
  KRW,
  MXN,
  MYR,
  NOK,
  NZD,
  PHP,
  PKR,
  PLN,
  RON,
  RUB,
  SEK,
  SGD,
  THB,
  TRY,
  TWD,
  UAH,
  ZAR,
};

export interface Currency {
  /** The ISO 4217 code of the currency, such as "USD". */
  id: string;
  /**
   * The code again and not a translated name, so a search by id matches what the user sees.
   */
  title: string;
  icon: ImageSourcePropType;
}

/** Returns all currencies, starting with the usual one of the user's language. */
export function getSortedCurrencyList(): Currency[] {
  // Asked on each call, so a new list follows a changed default, while lists already handed out
  // keep their order.
  const usual = getDefaultCurrency();
  // The comparison gives 1 when `b` is the usual currency, -1 when `a` is, and 0 for two others,
  // which the stable sort leaves in table order. With EUR as the usual one, the list starts EUR,
  // USD, ARS, AUD. If the usual currency is not in the table, the order stays as it is there.
  return Object.entries(pictures)
    .map(([id, icon]) => ({ id, title: id, icon }))
    .sort((a, b) => Number(b.id === usual) - Number(a.id === usual));
}
