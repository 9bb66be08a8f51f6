/*
 * Checks the analytics events of usePlayReport against a fake clock, for remote videos and for
 * clips without an address.
 */
import { renderHook } from '@testing-library/react';
import { NativeModules } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { usePlayReport } from './usePlayReport';

const url = 'https://video.test/bots.mp4';
const logEvent = vi.spyOn(NativeModules.Analytics, 'logEvent');

beforeEach(() => {
  vi.useFakeTimers();
  // Both tests share the spy, so events left from the first would fail the second.
  logEvent.mockClear();
});

it('reports how long a remote video played, and whether it failed', () => {
  const { result, unmount, rerender } = renderHook(usePlayReport, { initialProps: url });
  vi.advanceTimersByTime(65_000);
  // A new address ends the first video after 65 seconds and starts the second. The error then
  // counts against the second only, which ends at once with a play_time of 0.
  rerender(`${url}?2`);
  result.current({ code: 4 });
  unmount();

  expect(logEvent.mock.calls).toEqual([
    ['video_play_start', { url }],
    ['video_play_end', { url, play_time: 65, success: true }],
    ['video_play_start', { url: `${url}?2` }],
    ['video_play_error', { url: `${url}?2`, error: '{"code":4}' }],
    ['video_play_end', { url: `${url}?2`, play_time: 0, success: false }],
  ]);
});

it('reports nothing for the clips that come with the app', () => {
  const { result, unmount } = renderHook(() => usePlayReport(undefined));
  result.current({ code: 4 });
  unmount();
  expect(logEvent).not.toHaveBeenCalled();
});
