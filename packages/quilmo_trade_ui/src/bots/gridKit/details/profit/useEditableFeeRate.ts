/*
 * Supplies the fee rate of a bot and decides what a tap on it leads to. The rate starts from the
 * parsed order, and the dialog hands an accepted one to `acceptFeeRate`, the setter that belongs
 * to the same displayed value.
 */
import {
  checkFeeRateAutoCalc,
  ExchangeID,
  type ExchangeOrder,
  ExchangeOrderStatus,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { showNotice } from '../../../../kit/dialogs/ask';
import { toast } from '../../../../kit/feedback/toast';
import { parseProOrder } from '../parseProOrder';
import { useNewestValue } from '../useNewestValue';
import { askForFeeRate } from './UserFeeRateDialog';

/** The exchange's fee rate with which a bot's profits are calculated, and a function to change it. */
export const useEditableFeeRate = (order: ExchangeOrder, tradeApi: TradeAPIImpl | undefined) => {
  const theme = useTheme();
  const $st = useStr();
  const { exchange = '' } = order;
  const detail = parseProOrder(order);
  const [feeRate, acceptFeeRate] = useNewestValue(detail?.userDefineFeeRate);
  const isAutomatic = checkFeeRateAutoCalc(exchange);
  const changeFee = () => {
    // The status is checked first, so a stopped bot gets this message even if its exchange has
    // automatic rates. An order that can't be parsed has no status and ends here too.
    if (detail?.status !== ExchangeOrderStatus.submitted) {
      toast($st('grid_detail_cannot_modify_fee_rate_closed'));
    } else if (isAutomatic) {
      showNotice({
        title: $st('profit_adjust_auto_title'),
        content: $st('profit_adjust_auto_content', { market: ExchangeID.standardName(exchange) }),
        ok: $st('miner_dialog_dismiss'),
      }).subscribe();
    } else {
      // A rate of 0 is passed on as undefined, so the field starts empty.
      askForFeeRate({
        theme,
        $st,
        defaultFee: feeRate || undefined,
        exchange,
        orderId: order.id,
        tradeApi,
        onFeeRateModify: acceptFeeRate,
      });
    }
  };
  return { feeRate, isAutomatic, changeFee };
};
