import { MARKET_ORDER_SUPPORT_DESC } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useEffect, useEffectEvent } from 'react';
import { updateTradeSelectedInfoObservable } from '../../../keys/tradeSelection';
import { newestGridOf } from '../../../markets/newestGridOf';
import { usePageActive } from '../../../navigation/usePageActive';
import { type CopyOrderDraft, type CopyTradeData, DataSubject } from '../../../rank/copyTrade';
import { useKeyInfoList } from '../../../store/keyInfoSlice';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { isOfSelection, reportCopy } from '../create/matchedCopy';
import { type BotMenuItem, getBotMenuConfig, getBotMenuItem } from '../menu/botMenu';

/**
 * The delay before the drawer opens: the app must first navigate to this page, and the new pair
 * must be selected.
 */
const OPENING_DELAY_MS = 500;

interface ReceivedCopyOptions {
  /** Opens the form of a bot type. If a copy is given, the form is filled with its values. */
  openForm: (item: BotMenuItem, copy?: CopyTradeData) => void;
  close: () => void;
}

/** Opens the form for a bot that the user chose to copy on another page. */
export function useReceivedCopy({ openForm, close }: ReceivedCopyOptions): void {
  const active = usePageActive();
  const str = useStr();
  const { isDark } = useTheme();
  const selected = useTradeSelectedInfo();
  const { keyInfos } = useKeyInfoList();

  const openLater = (item: BotMenuItem, copy?: CopyTradeData) =>
    setTimeout(() => openForm(item, copy), OPENING_DELAY_MS);

  /** Opens an empty grid form for a hot pair: it has no bot whose values could be copied. */
  const openHotPair = (exchange: string) => {
    const support = MARKET_ORDER_SUPPORT_DESC[exchange]?.support;
    if (!support || exchange !== selected?.keyInfo.exchange) return;
    const menu = getBotMenuConfig(str, isDark, exchange, selected.isFuture);
    const item = getBotMenuItem(menu, newestGridOf(support));
    if (item) openLater(item);
  };

  const openOrder = (copy: CopyTradeData, order: CopyOrderDraft) => {
    reportCopy('show_create', { ...copy, order });
    const { exchange, base, quote } = order;
    const item = getBotMenuItem(getBotMenuConfig(str, isDark, exchange), order.orderType);
    if (!item || !selected) return;
    if (isOfSelection(order, selected) && !selected.isFuture) {
      openLater(item, copy);
      return;
    }
    const key = [selected.keyInfo, ...keyInfos].find((keyInfo) => keyInfo.exchange === exchange);
    if (!key) return;
    close();
    updateTradeSelectedInfoObservable(keyInfos, {
      keyId: key.key_id,
      base,
      quote,
      isFuture: false,
    }).subscribe({
      next: (selection) => {
        if (selection) openLater(item, copy);
      },
      error: () => {},
    });
  };

  const openCopy = useEffectEvent((copy: CopyTradeData) => {
    if (copy.order) openOrder(copy, copy.order);
    else if (copy.exchange) openHotPair(copy.exchange);
  });

  useEffect(() => {
    if (!active) return;
    const { shared } = DataSubject;
    const subscription = shared.copyTradeSubject.subscribe((copy) => {
      if (!copy) return;
      // Clears the copied bot in `DataSubject` before the form opens, so that it isn't opened
      // twice.
      shared.copyTrade();
      openCopy(copy);
    });
    return () => subscription.unsubscribe();
  }, [active]);
}
