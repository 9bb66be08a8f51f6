/*
 * Shows the menu of actions for a running rebalance bot and starts the chosen one. Adding money,
 * withdrawing money and renaming open as further sheets through the same sheet context, while
 * changing the coins closes the sheets and moves to a page of its own. The menu entries and the
 * handlers are two tables joined by the action type, and the entry for changing coins is filtered
 * out where it can't work.
 */
import {
  type ExchangeOrder,
  SmartRebalanceSubType,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { hasRoute } from '../../../kit/host/hasRoute';
import type { SnapPoint } from '../../../kit/sheets/ModalSheet';
import { StackBottomSheetType, useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { UiUtils } from '../../../kit/text/UiUtils';
import coinsOnDark from '../../../resource/images/SROrder/sr_modify_coin_black.png';
import coinsOnLight from '../../../resource/images/SROrder/sr_modify_coin_white.png';
import nameOnDark from '../../../resource/images/SROrder/sr_modify_name_black.png';
import nameOnLight from '../../../resource/images/SROrder/sr_modify_name_white.png';
import type { OrderCardHost } from '../../card/OrderCardProps';
import { BotActionSheet } from '../../money/actionSheet/BotActionSheet';
import type { ActionSheetItem } from '../../money/actionSheet/FSAActionSheetItemView';
import { positionActions } from '../../money/actionSheet/positionActions';
import { type FSAOrderAction, SROrderAction } from '../../types/tradeEnums';
import { ModifyOrderNameView } from './ModifyOrderNameView';
import { SRAddPosition } from './SRAddPosition';
import { SRReducePosition } from './SRReducePosition';

/**
 * The actions of this menu. The handler table is a Record over this union, so an action added here
 * without a handler fails to compile.
 */
type BasketAction =
  typeof FSAOrderAction.addPosition | typeof FSAOrderAction.reducePosition | SROrderAction;

/**
 * The order here is the order handed to the menu: first the shared position actions, then the two
 * that belong to rebalance bots.
 */
const items: readonly ActionSheetItem<BasketAction>[] = [
  ...positionActions,
  {
    name: 'sr_order_coins_change',
    type: SROrderAction.changeCoins,
    imgWhite: coinsOnLight,
    imgBlack: coinsOnDark,
  },
  {
    name: 'order_name_change',
    type: SROrderAction.modifyName,
    imgWhite: nameOnLight,
    imgBlack: nameOnDark,
  },
];

/**
 * The route name is used both to look for the page and to navigate to it, so the two can't drift
 * apart.
 */
const CHANGE_COINS = 'SRChangeCoinsPage';

interface SRActionSheetProps extends Pick<OrderCardHost, 'tradeBalanceObserve'> {
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
  /** Whether the basket can be valued, because the prices of its coins are known. */
  isPriced: boolean;
  /** The navigation of the screen with the bot's card. */
  navigation: NavigationProp<ParamListBase>;
}

export const SRActionSheet = ({
  order,
  tradeApi,
  tradeBalanceObserve,
  isPriced,
  navigation,
}: SRActionSheetProps) => {
  const $st = useStr();
  const sheet = useAppSheet();
  const present = (content: ReactElement, snapPoints?: SnapPoint[]) =>
    sheet.present(StackBottomSheetType.custom, content, snapPoints);

  // The keys are the values of the action types, which is why one of them starts with a capital
  // letter. They must match the type fields in items, because a press looks up its handler by that
  // value.
  const actions: Record<BasketAction, () => void> = {
    addPosition: () =>
      present(
        <SRAddPosition
          order={order}
          tradeApi={tradeApi}
          tradeBalanceObserve={tradeBalanceObserve}
        />,
      ),
    reducePosition: () =>
      present(<SRReducePosition order={order} tradeApi={tradeApi} isPriced={isPriced} />),
    // The sheets close first, so that they don't stay above the page that opens next. The page
    // reads its parameters by name and expects tradeAPI, spelled differently from the tradeApi
    // property here.
    ChangeCoins: () => {
      sheet.dismissAll();
      navigation.navigate(CHANGE_COINS, { tradeAPI: tradeApi, order });
    },
    modifyName: () => {
      const title = $st('order_name_change');
      // This sheet gets a snap point of its own, derived from a height of 450. The other two pass
      // none and leave the size to the sheet context.
      present(<ModifyOrderNameView title={title} order={order} tradeApi={tradeApi} />, [
        UiUtils.autoHeight(450),
      ]);
    },
  };
  // Only baskets of many coins can change their coins, and not every host app has the page for
  // that.
  const canChangeCoins =
    order.exchangeSROrder?.subType === SmartRebalanceSubType.multi_coins &&
    hasRoute(navigation, CHANGE_COINS);
  return (
    <BotActionSheet
      items={items.filter(({ type }) => type !== SROrderAction.changeCoins || canChangeCoins)}
      onAction={(type) => actions[type]()}
    />
  );
};
