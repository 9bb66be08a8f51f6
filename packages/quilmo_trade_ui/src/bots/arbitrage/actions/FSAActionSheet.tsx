/*
 * Offers the actions for a running arbitrage bot and passes the chosen one on. The list joins the
 * shared position actions with two of its own, and BotActionSheet reports the selected type to
 * startAction. That handler combines the type with the order and symbols from the props into a
 * single request for the parent, which opens the matching view.
 */
import { ExchangeOrderType } from '@kestrelvane/trade_lib';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import marginOnDark from '../../../resource/images/FSAOrder/fsa_margin_black.png';
import marginOnLight from '../../../resource/images/FSAOrder/fsa_margin_white.png';
import releaseOnDark from '../../../resource/images/FSAOrder/fsa_realease_profit_black.png';
import releaseOnLight from '../../../resource/images/FSAOrder/fsa_realease_profit_white.png';
import type { FSAOrderActionRequest } from '../../card/FSAOrderActionRequest';
import { BotActionSheet } from '../../money/actionSheet/BotActionSheet';
import type { ActionSheetItem } from '../../money/actionSheet/FSAActionSheetItemView';
import { positionActions } from '../../money/actionSheet/positionActions';
import { FSAOrderAction } from '../../types/tradeEnums';

/**
 * The shared position actions come first, followed by margin and profit release.
 */
const items: readonly ActionSheetItem<FSAOrderAction>[] = [
  ...positionActions,
  {
    name: 'fsa_order_operation_margin',
    type: FSAOrderAction.adjustMargin,
    imgWhite: marginOnLight,
    imgBlack: marginOnDark,
  },
  {
    name: 'grid_pro_profit_extract',
    type: FSAOrderAction.profitRelease,
    imgWhite: releaseOnLight,
    imgBlack: releaseOnDark,
  },
];

interface FSAActionSheetProps extends Omit<FSAOrderActionRequest, 'type'> {
  /** Called with the chosen action, to open the page or sheet for it. */
  onFSAOrderAction?: (request: FSAOrderActionRequest) => void;
}

export const FSAActionSheet = ({ onFSAOrderAction, ...bot }: FSAActionSheetProps) => {
  const sheet = useAppSheet();
  const startAction = (type: FSAOrderAction) => {
    // For other order types the choice ends here, before any sheet is closed.
    if (bot.order.orderType !== ExchangeOrderType.fsa) return;
    // The margin is adjusted on a page, which an open sheet would cover: close all sheets first.
    if (type === FSAOrderAction.adjustMargin) sheet.dismissAll();
    // The props type omits "type", so the spread can't replace the chosen action.
    onFSAOrderAction?.({ type, ...bot });
  };
  return <BotActionSheet items={items} onAction={startAction} />;
};
