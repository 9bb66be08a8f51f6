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
 * Handles navigation to routes that this app doesn't have: the trading screens know a few of them.
 * All are ignored except "TRADE", by which the trading screens propose a TWAP bot for a big market
 * order: this function opens the bot's form.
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
