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
 * The trading screens navigate to a few routes that this app doesn't have. They are ignored, except
 * for "TRADE": for a big market order it proposes a TWAP bot, whose form is opened here.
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
