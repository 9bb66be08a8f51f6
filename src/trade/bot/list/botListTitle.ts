import { type BotFilterInfo, OrderPairType, TradeConfig } from '@kestrelvane/quilmo_trade_ui';
import { ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { ExchangeDisplay } from '../../../markets/ExchangeDisplay';
import type { TradeSelectedInfo } from '../../../store/AppStoreState';

const { gridV3, gridPro, smartTrade } = ExchangeOrderType;

/**
 * Returns the name of the bot types in a filter. A filter with several types always includes the V3
 * grids, and has their name.
 */
function labelOf(types: readonly ExchangeOrderType[], str: Str): string {
  const type = types.includes(gridV3) ? gridV3 : (types[0] ?? gridV3);
  if (type === gridPro) return str('grid_classic_title_desc');
  if (type === smartTrade) return str('smart_trade_bot');
  return TradeConfig.getOrderTypeDesc(type, str);
}

/**
 * Returns the title of the bot list: its bot types, with their exchange or pair, as in "My
 * bots(Kucoin)".
 */
export function botListTitle(
  { orderType, orderPairType }: BotFilterInfo,
  selected: TradeSelectedInfo | undefined,
  str: Str,
): string {
  if (!selected) return '';
  const isAllTypes = orderType === 'all';
  const label = isAllTypes ? str('my_bots') : labelOf(orderType, str);
  if (orderPairType === OrderPairType.all) return `${label}(${str('trade_bot_grid_all')})`;
  if (orderPairType !== OrderPairType.current) return '';
  const { keyInfo, symbol } = selected;
  const scope = isAllTypes
    ? ExchangeDisplay.display(keyInfo.exchange)
    : `${symbol.baseDisplay}/${symbol.quote}`;
  return `${label}(${scope})`;
}
