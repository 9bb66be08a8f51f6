/*
 * Walks the warning of a stop order through one long series of steps on a fake clock. The rows
 * share one rendered view, so each row builds on the time and step left by those before it.
 */
import { act, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { renderInTheme } from '../../../__fixtures__/renderInTheme';
import { SLProAbnormalStatusView } from './SLProAbnormalStatusView';

test('each step of opening or closing may take a minute, and a warning stays until the end', () => {
  vi.useFakeTimers();
  const { rerender } = renderInTheme(<SLProAbnormalStatusView innerStatus="prepare" />);
  for (const [seconds, innerStatus, isShown] of [
    [40, 'validate', false],
    [55, 'validate', false],
    [10, 'validate', true],
    [10, 'lock_currency', true],
    [10, 'create_order', false],
    [90, 'destroy_order', false],
    [65, 'destroy_order', true],
    [10, 'unlock_currency', true],
    [10, 'canceled', false],
    // The user stops a bot that is still opening.
    [10, 'prepare', false],
    [10, 'destroy_order', false],
    [10, 'canceled', false],
    [90, 'canceled', false],
  ] as const) {
    // The seconds pass before the new step arrives, so they count towards the step before it.
    // `validate` starts at 40 s; the second row looks 57 s later and finds nothing, the third
    // looks 68 s later and finds the warning.
    act(() => void vi.advanceTimersByTime(seconds * 1000));
    rerender(<SLProAbnormalStatusView innerStatus={innerStatus} />);
    act(() => void vi.advanceTimersByTime(1000));
    const warning = screen.queryByText('sl_pro_order_abnormal');
    expect(Boolean(warning), `${innerStatus} after ${seconds} seconds`).toBe(isShown);
  }
});
