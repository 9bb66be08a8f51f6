import { useRef } from 'react';
import { Report } from '../../device/Report';
import type { NewKeyHandler } from '../../keys/import/importKey';
import { setTradeSelectedInfo } from '../../keys/tradeSelection';
import { convertToCopyOrder } from '../convertToCopyOrder';
import { getTradeSelectedInfoForCopyTrade } from '../copyTarget';
import { CopyTradeType, DataSubject } from '../copyTrade';
import type { RankEntry } from '../rankRecords';

/**
 * The delay before the copied bot is passed on, so that the app can first open the page with the
 * drawer for new bots.
 */
const HANDOVER_DELAY_MS = 100;

/**
 * Copies a bot that the user chose before they had a key. `prepare` adapts the bot to the exchange
 * of the new key; `finish` opens it in the drawer for new bots.
 */
export function useCopyWithNewKey(wanted: RankEntry | undefined) {
  const handOver = useRef<() => void>(undefined);

  const prepare: NewKeyHandler = async (keyInfos) => {
    handOver.current = undefined;
    if (!wanted) return;
    const { base, quote } = wanted.order;
    const target = await getTradeSelectedInfoForCopyTrade(keyInfos, base, quote, undefined);
    if (!target) return;
    const order = convertToCopyOrder(target.symbol, wanted.order, target.keyInfo.exchange);
    if (!order) return;
    handOver.current = () => {
      const type = CopyTradeType.gainer;
      Report.bot_rank_copy(order.id, 'create_bot', type);
      setTradeSelectedInfo(target);
      DataSubject.shared.copyTrade({ type, order });
    };
  };

  return {
    prepare,
    finish: () => {
      if (handOver.current) setTimeout(handOver.current, HANDOVER_DELAY_MS);
    },
  };
}
