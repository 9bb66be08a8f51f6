import type { BottomSheetProps } from '@gorhom/bottom-sheet';
import { act, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { Dimensions, Text } from 'react-native';
import { expect, onTestFinished, test, vi } from 'vitest';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { StackBottomSheet } from './StackBottomSheet';
import { type AppSheetHandle, StackBottomSheetType, useAppSheet } from './StackBottomSheetContext';

/**
 * The callbacks of the last rendered sheet, which the library calls when an animation starts and
 * ends. Tests call them themselves: without sizes, the library never ends an animation.
 */
let reports: Pick<BottomSheetProps, 'onAnimate' | 'onClose'>;

vi.mock('@gorhom/bottom-sheet', async (importOriginal) => {
  const library = await importOriginal<typeof import('@gorhom/bottom-sheet')>();
  const Sheet = library.default;
  return {
    ...library,
    default: (props: BottomSheetProps) => {
      reports = props;
      return <Sheet {...props} />;
    },
  };
});

test('an unmounted sheet removes its size listener, which would keep it in memory', async () => {
  const { addEventListener } = Dimensions;
  const removals: unknown[] = [];
  vi.spyOn(Dimensions, 'addEventListener').mockImplementation((type, handler) => {
    const listener = addEventListener.call(Dimensions, type, handler);
    removals.push(vi.spyOn(listener, 'remove'));
    return listener;
  });
  onTestFinished(() => {
    vi.restoreAllMocks();
  });

  const { BottomSheet } = await import('./BottomSheet');
  const { unmount } = renderInTheme(<BottomSheet open snapPoints={[300]} onClosed={() => {}} />);
  expect(removals).toHaveLength(1);
  unmount();
  expect(removals[0]).toHaveBeenCalled();
});

test('screen readers find the content of a sheet, but no control around it', async () => {
  const { BottomSheet } = await import('./BottomSheet');
  renderInTheme(
    <BottomSheet open snapPoints={[300]} onClosed={() => {}}>
      <Text>Fees</Text>
    </BottomSheet>,
  );
  expect(screen.getByText('Fees').closest('[role], [aria-label]')).toBeNull();
});

const Content = ({ onUnmount }: { onUnmount: () => void }) => {
  useEffect(() => onUnmount, [onUnmount]);
  return null;
};

test('a closing sheet keeps its content, with what the user has scrolled and typed', async () => {
  const { BottomSheet } = await import('./BottomSheet');
  const onUnmount = vi.fn();
  const sheet = (open: boolean) => (
    <BottomSheet open={open} snapPoints={[300]} onClosed={() => {}}>
      <Content onUnmount={onUnmount} />
    </BottomSheet>
  );
  const { rerender } = renderInTheme(sheet(true));
  rerender(sheet(false));
  expect(onUnmount).not.toHaveBeenCalled();
});

let host: AppSheetHandle;
const Screen = () => {
  host = useAppSheet();
  return null;
};

test('a sheet that closes while the phone is busy does not close the next one, too', async () => {
  renderInTheme(
    <StackBottomSheet>
      <Screen />
    </StackBottomSheet>,
  );
  const onDismiss = vi.fn();
  const present = (text: string) =>
    host.present(StackBottomSheetType.custom, <Text>{text}</Text>, [300], undefined, onDismiss);
  act(() => present('Slippage'));
  await screen.findByText('Slippage');

  vi.useFakeTimers();
  act(() => present('Confirmation'));
  const { onAnimate, onClose } = reports;
  // After a long pause, the end of the animation and the time-out come before the next render.
  act(() => {
    onClose?.();
    vi.advanceTimersByTime(500);
  });
  // The library may report the start of the animation even later.
  act(() => onAnimate?.(0, -1, 0, 300));
  act(() => vi.advanceTimersByTime(500));
  expect(onDismiss).toHaveBeenCalledOnce();
  screen.getByText('Confirmation');
});
