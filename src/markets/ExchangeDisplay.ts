import { checkMarketSupportSwap, ExchangeID } from '@kestrelvane/trade_lib';
import I18nWrapper from '../messages/I18nWrapper';
import { exchangeNames } from './exchangeNames';

/** The pseudo market of average prices. */
const AVERAGE = 'kvavg';

const iconNames = new Map<string, string>([
  ...[
    ExchangeID.TOP_ONE,
    ExchangeID.BIGONE,
    ExchangeID.BITCOINCOID,
    ExchangeID.BITZ,
    ExchangeID.CEX_IO,
    ExchangeID.HUOBI,
    ExchangeID.BITBANK,
    ExchangeID.COINPARK,
    ExchangeID.GATE_IO,
    ExchangeID.ANX,
    ExchangeID.BL3P,
    ExchangeID.BTCTRADEIM,
    ExchangeID.BXINTH,
    ExchangeID.CCEX,
    ExchangeID.DSX,
    ExchangeID.WEX,
    ExchangeID.COINBASEPRO,
  ].map((id): [string, string] => [id, id.replace(/[.-]/g, '_')]),
  [ExchangeID._1BROKER, '1broker'],
  [ExchangeID._1BTCXE, '1btcxe'],
  [ExchangeID.SHUBAO, 'shubao'],
  [ExchangeID.QUILMOV2, 'quilmo'],
  [AVERAGE, 'average'],
]);

/** The name that the user reads for an exchange id. */
function display(exchangeId: string): string {
  const name = exchangeNames.get(exchangeId);
  if (name) return name;
  return exchangeId === AVERAGE
    ? I18nWrapper.strings('exchange.average')
    : ExchangeID.standardName(exchangeId);
}

/** Says which market a name stands for, on exchanges that have both. */
function displayIfSwap(exchangeId: string, name: string, isSpot?: boolean): string {
  if (!name || isSpot === undefined || !checkMarketSupportSwap(exchangeId)) return name;
  const market = I18nWrapper.strings(isSpot ? 'trade_spot_title' : 'trade_perpetual_title');
  return `${name}(${market})`;
}

/** How the exchange's icon is named. */
function res_name(exchangeId: string): string {
  return iconNames.get(exchangeId) ?? exchangeId;
}

export const ExchangeDisplay = {
  KV_SIMULATE: 'kv.simulate',
  display,
  displayIfSwap,
  res_name,
} as const;
