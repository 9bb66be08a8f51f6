import { checkMarketSupportSwap, ExchangeID } from '@kestrelvane/trade_lib';
import I18nWrapper from '../messages/I18nWrapper';
import { exchangeNames } from './exchangeNames';

/** The id of a pseudo exchange whose prices are the average of all exchanges. */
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

/** The exchange's name as screens show it. */
function display(exchangeId: string): string {
  const name = exchangeNames.get(exchangeId);
  if (name) return name;
  return exchangeId === AVERAGE
    ? I18nWrapper.strings('exchange.average')
    : ExchangeID.standardName(exchangeId);
}

/** Adds "(Spot)" or "(Futures)" to a name, on exchanges that have both markets. */
function displayIfSwap(exchangeId: string, name: string, isSpot?: boolean): string {
  if (!name || isSpot === undefined || !checkMarketSupportSwap(exchangeId)) return name;
  const market = I18nWrapper.strings(isSpot ? 'trade_spot_title' : 'trade_perpetual_title');
  return `${name}(${market})`;
}

/** The file name of the exchange's icon. */
function res_name(exchangeId: string): string {
  return iconNames.get(exchangeId) ?? exchangeId;
}

export const ExchangeDisplay = {
  KV_SIMULATE: 'kv.simulate',
  display,
  displayIfSwap,
  res_name,
} as const;
