/*
 * Checks which parts of a grid bot's card show in each card mode, and that they stay once the bot
 * stops. Each case renders the hook as running, sets the mode in the shared `BotFilterProvider`,
 * then stops the bot and switches the mode. The provider outlives a case, so each sets its own
 * mode before reading a result.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { BotFilterProvider, defaultBotFilterInfo } from '../events/BotFilterProvider';
import { OrderCardMode } from '../types/orderCardEnums';
import { useGridOrderLayoutInfo } from './cardLayout';

const { fullMode, miniMode, nanoMode } = OrderCardMode;

test.each([
  ['a running bot', fullMode, false, false, 'chart parameters trades'],
  ['a running bot', miniMode, false, false, 'parameters trades'],
  ['a running bot', nanoMode, false, false, ''],
  ['an opening bot', nanoMode, true, false, 'parameters trades'],
  ['a bot that waits for its price', nanoMode, true, true, ''],
  ['a bot that waits for its price', fullMode, true, true, 'parameters'],
])(
  '%s in %s (opening %s, waiting %s) shows "%s"',
  (_bot, cardMode, isOpening, isWaiting, shown) => {
    const { result, rerender } = renderHook(
      ({ isRunning }) => useGridOrderLayoutInfo(isRunning, isOpening, isWaiting),
      { initialProps: { isRunning: true } },
    );
    const setMode = (mode: OrderCardMode) =>
      act(() =>
        BotFilterProvider.shared.setBotFilterInfo({ ...defaultBotFilterInfo, cardMode: mode }),
      );
    // Reads `result.current` anew on each call, because a render replaces it.
    const parts = () => {
      const { lineChartShow, paramShow, tranShow } = result.current;
      return [lineChartShow && 'chart', paramShow && 'parameters', tranShow && 'trades']
        .filter(Boolean)
        .join(' ');
    };
    setMode(cardMode);
    expect(parts()).toBe(shown);
    // The card of a stopped bot keeps its parts when the user changes the card mode.
    rerender({ isRunning: false });
    // The order matters: the bot is already stopped here. If it still ran, nano mode's '' would
    // become all three parts.
    setMode(cardMode === fullMode ? nanoMode : fullMode);
    expect(parts()).toBe(shown);
  },
);
