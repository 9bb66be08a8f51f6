import { act, fireEvent, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import type { PressableProps } from 'react-native';
import { EMPTY } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { $st } from './__fixtures__/formHands';
import { renderInTheme } from './__fixtures__/renderInTheme';
import { CommonAlertBody } from './kit/dialogs/CommonAlertBody';
import { LocalStorageTool } from './kit/host/LocalStorageTool';
import { AdvancedSettingRow } from './kit/selectors/AdvancedSettingRow';
import Radio from './kit/sheets/Radio';
import { LeverageCoinExamAlertContainer } from './manual/exam/LeverageCoinAlertPage';
import { PairSelector } from './manual/history/PairSelector';

// Simulates a sheet on Android, where only the gesture system reliably receives presses.
vi.mock('react-native', async (importOriginal) => {
  const library = await importOriginal<typeof import('react-native')>();
  const { Pressable } = library;
  return {
    ...library,
    Pressable: ({ onPress: _missed, ...props }: PressableProps) => <Pressable {...props} />,
  };
});

const onChange = vi.fn();
const ignore = () => {};

test.each<[role: string, name: string, control: ReactElement]>([
  ['radio', 'Keep', <Radio key="" items={[{ key: 'keep', name: 'Keep' }]} onChange={onChange} />],
  [
    'checkbox',
    "Don't ask again",
    <CommonAlertBody
      key=""
      checkBoxText="Don't ask again"
      onCheckStateChanged={onChange}
      onCancel={ignore}
      onConfirm={ignore}
    />,
  ],
  [
    'button',
    'list_unfold',
    <AdvancedSettingRow
      key=""
      localStorageKey="fsa_advanced_setting"
      isAdvanced={false}
      onIsAdvancedChanged={onChange}
    />,
  ],
  [
    'radio',
    'order_history_title_all',
    <PairSelector
      key=""
      exchangeSymbolInfo={{ base: 'BTC', baseDisplay: 'BTC', quote: 'USDT' }}
      orderPairType="current"
      setCurrentOrderPairType={onChange}
      onSelectSymbolChanged={ignore}
      navigation={{ navigate: ignore }}
    />,
  ],
])('the %s "%s" receives presses in a sheet on Android', (role, name, control) => {
  vi.spyOn(LocalStorageTool, 'get').mockReturnValue(EMPTY);
  vi.spyOn(LocalStorageTool, 'set').mockReturnValue();
  onChange.mockClear();
  renderInTheme(control);
  fireEvent.click(screen.getByRole(role, { name }));
  expect(onChange).toHaveBeenCalledOnce();
});

test('the test about leveraged tokens starts after a tick, also in a sheet on Android', () => {
  const onStart = vi.fn();
  renderInTheme(<LeverageCoinExamAlertContainer $st={$st} onCancel={ignore} onStart={onStart} />);
  fireEvent.click(screen.getByRole('checkbox'));
  act(() => void fireEvent.click(screen.getByText('start_answer')));
  expect(onStart).toHaveBeenCalledOnce();
});
