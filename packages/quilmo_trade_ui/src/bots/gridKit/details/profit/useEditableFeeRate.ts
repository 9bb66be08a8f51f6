import {
  checkFeeRateAutoCalc,
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderStatus,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useLatest } from '@kestrelvane/trade_processors';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { showNotice } from '../../../../kit/dialogs/ask';
import { toast } from '../../../../kit/feedback/toast';
import { parseProOrder } from '../parseProOrder';
import { askForFeeRate } from './UserFeeRateDialog';

/** The exchange's fee rate with which a bot's profits are calculated, and a function to change it. */
export const useEditableFeeRate = (order: ExchangeOrder, tradeApi: TradeAPIImpl | undefined) => {
  const theme = useTheme();
  const $st = useStr();
  const { exchange = '', originOrderData } = order;
  const detail = parseProOrder(order);
  // The fee rate that the user has just set. It replaces the one in the bot's record until the
  // service sends a new record.
  const [changed, setChanged] = useState<{ rate: number; record: unknown }>();
  // Newer records arrive while the user is choosing the fee rate.
  const latestRecord = useLatest(originOrderData);

  const feeRate = changed?.record === originOrderData ? changed?.rate : detail?.userDefineFeeRate;
  const isAutomatic = checkFeeRateAutoCalc(exchange);
  const changeFee = () => {
    if (detail?.status !== ExchangeOrderStatus.submitted) {
      toast($st('grid_detail_cannot_modify_fee_rate_closed'));
    } else if (isAutomatic) {
      showNotice({
        title: $st('profit_adjust_auto_title'),
        content: $st('profit_adjust_auto_content', { market: ExchangeID.standardName(exchange) }),
        ok: $st('miner_dialog_dismiss'),
      }).subscribe();
    } else {
      askForFeeRate({
        theme,
        $st,
        defaultFee: feeRate || undefined,
        exchange,
        orderId: order.id,
        tradeApi,
        onFeeRateModify: (rate) => setChanged({ rate, record: latestRecord.current }),
      });
    }
  };
  return { feeRate, isAutomatic, changeFee };
};
