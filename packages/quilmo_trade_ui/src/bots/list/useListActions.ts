import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  ExchangeOrderType,
  isAnswerLost,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { type Str, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { catchError, defaultIfEmpty, EMPTY, map, type Observable, of, switchMap, tap } from 'rxjs';
import { ask } from '../../kit/dialogs/ask';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { staysInList } from '../card/retryableBot';
import TradeConfig from '../card/TradeConfig';
import { refusalText } from '../money/botRefusal';
import type { Publisher } from '../note/notePrompt';
import { cancelSingleOrder } from '../stop/cancelSingleOrder';
import { fetchBot } from '../stop/fetchBot';
import { askAfterPairStatus } from '../stop/stopQuestions';
import type { BotOrderListProps } from './BotOrderListProps';
import { hasBotDetails, openBotDetails } from './openBotDetails';

interface ListContext extends Pick<BotOrderListProps, 'accountOf'> {
  tradeApi: TradeAPIImpl;
  publisherList?: readonly Publisher[];
  onDeleted: (order: ExchangeOrder) => void;
}

const interruptedTextId = ({ exchangeFSAOrder }: ExchangeOrder): string => {
  if (exchangeFSAOrder?.addingPosition) return 'fsa_order_open_position_interrupt_success';
  return exchangeFSAOrder?.reducingPosition
    ? 'fsa_order_reduce_position_interrupt_success'
    : 'fsa_order_adjust_position_interrupt_success';
};

/**
 * Interrupts the increase or reduction of an arbitrage bot's position. The bot itself continues.
 */
const interruptChange = (order: ExchangeOrder, tradeApi: TradeAPIImpl, $st: Str): void => {
  withProgress(() => tradeApi.interruptFsaAdjustPosition(order.orderType, order.id)).subscribe({
    next: (id) => {
      if (id === order.id) toast($st(interruptedTextId(order)));
    },
    error: (failure) => toast(refusalText(failure, $st)),
  });
};

const sendDeletion = (order: ExchangeOrder, tradeApi: TradeAPIImpl): Observable<boolean> =>
  tradeApi.cancelOrderObservable(order).pipe(
    // Without a signed-in user, no request is sent, and the id is undefined.
    map((deletedId) => deletedId !== undefined),
    catchError((failure) =>
      isAnswerLost(failure)
        ? requestWithRetry(() => fetchBot(tradeApi, order)).pipe(map((bot) => !staysInList(bot)))
        : of(false),
    ),
  );

/**
 * After a failed restart, checks whether the bot runs all the same: the trade library reports a
 * lost response as a rejection.
 */
const checkIfStarted = (order: ExchangeOrder, tradeApi: TradeAPIImpl) =>
  switchMap((isRecovered: boolean) =>
    isRecovered
      ? of(true)
      : requestWithRetry(() => fetchBot(tradeApi, order)).pipe(
          map(({ state }) => state === ExchangeOrderStatus.submitted),
        ),
  );

const deleteStopped = (
  order: ExchangeOrder,
  { tradeApi, onDeleted }: ListContext,
): Observable<boolean> =>
  ask(($st) => ({
    title: $st('grid_delete_retry_order_warning_title'),
    content: $st('grid_delete_retry_order_content'),
  })).pipe(
    switchMap((isConfirmed) =>
      isConfirmed
        ? fetchBot(tradeApi, order).pipe(
            // Doesn't delete a bot that was started again on another device, because the deletion
            // would stop it.
            switchMap(({ state }) =>
              state === ExchangeOrderStatus.submitted ? of(false) : sendDeletion(order, tradeApi),
            ),
            catchError(() => of(false)),
            defaultIfEmpty(false),
          )
        : EMPTY,
    ),
    tap((isDone) => {
      if (isDone) onDeleted(order);
    }),
  );

export const useListActions = ({ tradeApi, publisherList, accountOf, onDeleted }: ListContext) => {
  const $st = useStr();
  const theme = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();

  return useMemo(() => {
    /**
     * Stops a bot. The card of an arbitrage bot stops it only with `convertIntoEarnCoin`. Without
     * that, the user wants to interrupt the change of its position.
     */
    const cancel = (order: ExchangeOrder, convertIntoEarnCoin = false): void => {
      if (order.orderType === ExchangeOrderType.fsa && !convertIntoEarnCoin) {
        interruptChange(order, tradeApi, $st);
      } else {
        const params = { convert_into_earn_coin: convertIntoEarnCoin };
        cancelSingleOrder($st, theme, order, tradeApi, params, publisherList);
      }
    };
    /**
     * Stops a bot after a confirmation. If the card passes `convertIntoEarnCoin`, it has asked the
     * user already.
     */
    const askAndCancel = (order: ExchangeOrder, convertIntoEarnCoin?: boolean): void => {
      if (convertIntoEarnCoin !== undefined) {
        cancel(order, convertIntoEarnCoin);
        return;
      }
      askAfterPairStatus({ order, $st, tradeApi }, () =>
        cancelSingleOrder($st, theme, order, tradeApi, undefined, publisherList),
      );
    };
    return {
      cancel,
      askAndCancel,
      deleteStopped: (order: ExchangeOrder) => deleteStopped(order, { tradeApi, onDeleted }),
      recover: (order: ExchangeOrder) => {
        const { tradeApi: botApi, queryBalances } = accountOf?.(order) ?? {
          tradeApi,
          queryBalances: () => of([]),
        };
        return TradeConfig.restoreOrder(
          order,
          botApi,
          queryBalances,
          $st,
          theme,
          order.exchange ?? '',
        ).pipe(checkIfStarted(order, tradeApi));
      },
      takeProfit: tradeApi.takeProfit,
      hasDetails: (type: ExchangeOrderType) => hasBotDetails(navigation, type),
      openDetails: (order: ExchangeOrder) => openBotDetails(navigation, order),
    };
  }, [tradeApi, publisherList, accountOf, onDeleted, $st, theme, navigation]);
};

export type ListActions = ReturnType<typeof useListActions>;
