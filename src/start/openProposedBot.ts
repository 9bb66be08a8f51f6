import { ExchangeOrderType, isRecordWith, memberOf } from '@kestrelvane/trade_lib';
import type { NavigationAction } from '@react-navigation/native';
import { navigationRef } from '../navigation/navigationRef';
import { openBotPage } from '../navigation/openBotPage';
import { type CopyOrderDraft, DataSubject } from '../rank/copyTrade';
import { getStore } from '../store/dispatch';

const isTwap = isRecordWith<Pick<CopyOrderDraft, 'orderType' | 'exchangeTWAPOrder'>>({
  orderType: (type) => type === ExchangeOrderType.twap,
});

/**
 * The trading screens ask for a few routes that this app doesn't have, and nothing happens. Only in
 * place of "TRADE" the form of the TWAP bot opens that they propose for a big market order.
 */
export function openProposedBot({ payload }: NavigationAction): void {
  const proposed = memberOf(memberOf(memberOf(payload, 'params'), 'params'), 'value');
  const selected = getStore().getState().tradeSelectedData.tradeSelectedInfo;
  if (memberOf(payload, 'name') !== 'TRADE' || !isTwap(proposed) || !selected) return;
  const { keyInfo, symbol } = selected;
  const { base, quote } = symbol;
  const order = { ...proposed, id: '', exchange: keyInfo.exchange, base, quote };
  DataSubject.shared.copyTrade({ order });
  openBotPage(navigationRef);
}
