import { toast } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { useRef } from 'react';
import { Report } from '../../device/Report';
import type { NewKeyHandler } from '../../keys/import/importKey';
import { setTradeSelectedInfo } from '../../keys/tradeSelection';
import { convertToCopyOrder } from '../convertToCopyOrder';
import { getTradeSelectedInfoForCopyTrade } from '../copyTarget';
import { CopyTradeType, DataSubject } from '../copyTrade';
import type { RankEntry } from '../rankRecords';

/** The app first opens the page with the drawer for new bots. */
const LAST_STEP_DELAY_MS = 100;

/**
 * Copies a bot that the user chose before they had a key. `prepare` adapts the bot to the exchange
 * of the new key; `finish` opens it in the drawer for new bots, or says why it can't be copied.
 */
export function useCopyWithNewKey(wanted: RankEntry | undefined) {
  const str = useStr();
  const lastStep = useRef<() => void>(undefined);

  const prepare: NewKeyHandler = async (keyInfos) => {
    lastStep.current = undefined;
    if (!wanted) return;
    const { base, quote } = wanted.order;
    const target = await getTradeSelectedInfoForCopyTrade(keyInfos, base, quote, undefined);
    if (target === undefined) {
      lastStep.current = () => toast(str('network_error_retry_later'));
      return;
    }
    const order =
      target && convertToCopyOrder(target.symbol, wanted.order, target.keyInfo.exchange);
    if (!order) {
      lastStep.current = () => toast(str('toast_copy_trade_need_import_api'));
      return;
    }
    lastStep.current = () => {
      const type = CopyTradeType.gainer;
      Report.bot_rank_copy(order.id, 'create_bot', type);
      setTradeSelectedInfo(target);
      DataSubject.shared.copyTrade({ type, order });
    };
  };

  return {
    prepare,
    finish: () => {
      if (lastStep.current) setTimeout(lastStep.current, LAST_STEP_DELAY_MS);
    },
  };
}
