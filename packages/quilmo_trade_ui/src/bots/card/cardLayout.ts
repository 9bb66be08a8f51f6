/*
 * Decides which parts of a bot's card are visible, from the user's card mode and the state of the
 * bot. Each layout hook reads the mode through `useBotFilterInfo`, works out the parts for a
 * running bot and passes them to `useLayoutWhileRunning`. That hook stores them while the bot runs
 * and afterwards returns what it stored last.
 */
import { useEffect, useState } from 'react';
import { distinctUntilChanged } from 'rxjs';
import { type BotFilterInfo, BotFilterProvider } from '../events/BotFilterProvider';
import { OrderCardMode } from '../types/orderCardEnums';

/** Which parts a card shows: the chart, the bot's parameters and its trades. */
export interface CardLayoutInfo {
  lineChartShow: boolean;
  paramShow: boolean;
  tranShow: boolean;
}

export const useBotFilterInfo = (): BotFilterInfo => {
  const [info, setInfo] = useState(BotFilterProvider.shared.current);
  useEffect(() => {
    // Compares by content, so a new object with equal values causes no render.
    const subscription = BotFilterProvider.shared
      .getBotFilterInfo()
      .pipe(distinctUntilChanged((one, other) => JSON.stringify(one) === JSON.stringify(other)))
      .subscribe(setInfo);
    return () => subscription.unsubscribe();
  }, []);
  return info;
};

/**
 * Which parts a card shows. The card of a stopped bot keeps the parts that it had while the bot
 * ran.
 */
const useLayoutWhileRunning = (
  start: CardLayoutInfo,
  isRunning: boolean,
  { lineChartShow, paramShow, tranShow }: CardLayoutInfo,
): CardLayoutInfo => {
  // `start` counts only on the first render. A card whose bot has already stopped by then keeps
  // it, whatever the card mode.
  const [layout, setLayout] = useState(start);
  // Compared field by field, because callers pass a new object on every render; comparing
  // references would set the state endlessly.
  const isOutdated =
    isRunning &&
    (layout.lineChartShow !== lineChartShow ||
      layout.paramShow !== paramShow ||
      layout.tranShow !== tranShow);
  if (!isOutdated) return layout;
  const current = { lineChartShow, paramShow, tranShow };
  // Setting state while rendering makes React render again at once. That pass finds equal fields
  // and stops.
  setLayout(current);
  return current;
};

const gridStart: CardLayoutInfo = { lineChartShow: true, paramShow: true, tranShow: true };
const otherStart: CardLayoutInfo = { lineChartShow: false, paramShow: true, tranShow: false };
const rebalanceStart: CardLayoutInfo = { lineChartShow: true, paramShow: true, tranShow: false };

export const useGridOrderLayoutInfo = (
  isRunning: boolean,
  isOpeningOrClosing: boolean,
  isConditionAndNotTriggered: boolean,
): CardLayoutInfo => {
  const { cardMode } = useBotFilterInfo();
  const hasRows = cardMode !== OrderCardMode.nanoMode;
  // In nano mode, an opening bot shows parameters and trades but no chart; if it also waits for
  // its price, nothing. In full mode, a waiting bot keeps only its parameters.
  return useLayoutWhileRunning(gridStart, isRunning, {
    lineChartShow:
      cardMode === OrderCardMode.fullMode && !isOpeningOrClosing && !isConditionAndNotTriggered,
    paramShow: hasRows || (isOpeningOrClosing && !isConditionAndNotTriggered),
    tranShow: !isConditionAndNotTriggered && (hasRows || isOpeningOrClosing),
  });
};

export const useOtherOrderLayoutInfo = (isRunning: boolean): CardLayoutInfo => {
  const { cardMode } = useBotFilterInfo();
  return useLayoutWhileRunning(otherStart, isRunning, {
    lineChartShow: false,
    paramShow: cardMode !== OrderCardMode.nanoMode,
    tranShow: false,
  });
};

export const useSROrderLayoutInfo = (
  isRunning: boolean,
  isOpeningOrClosing: boolean,
): CardLayoutInfo => {
  const { cardMode } = useBotFilterInfo();
  // An opening or closing bot shows just its parameters in every mode: full mode loses the chart,
  // and nano mode gains the parameters.
  return useLayoutWhileRunning(rebalanceStart, isRunning, {
    lineChartShow: cardMode === OrderCardMode.fullMode && !isOpeningOrClosing,
    paramShow: cardMode !== OrderCardMode.nanoMode || isOpeningOrClosing,
    tranShow: false,
  });
};
