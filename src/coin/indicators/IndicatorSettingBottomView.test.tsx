/*
 * Tests the chart settings sheet against the app's real store, and the editor for an indicator's
 * parameters on its own. Before each test the sheet is rendered hidden and then shown, as it would
 * be in use. The tests tap buttons by their text and then read the stored setting through a
 * variable that each render updates.
 */
import { StackBottomSheet } from '@kestrelvane/quilmo_trade_ui';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';
import { BackHandler, pressBack } from '../../../web/phone/BackHandler';
import { Indicator, type IndicatorSetting, Interval } from '../../device/chartTypes';
import { InApp } from '../../start/__fixtures__/InApp';
import { settle, startApp } from '../../start/__fixtures__/phone';
import { changeIndicatorSetting, defaultIndicatorSetting } from '../../store/indicatorSlice';
import { useAppSelector } from '../../store/useAppSelector';
import IndicatorSettingBottomView from './IndicatorSettingBottomView';
import { MainIndicatorView } from './MainIndicatorView';

vi.mock(
  '@gorhom/bottom-sheet',
  () => import('@kestrelvane/quilmo_trade_ui/src/kit/sheets/__fixtures__/BottomSheet'),
);

/**
 * Written by `Sheet` whenever it renders, so it follows the store after a confirmed change.
 */
let setting: IndicatorSetting;
const hide = vi.fn();

const Sheet = ({ isVisible }: { isVisible: boolean }) => {
  setting = useAppSelector((state) => state.indicatorSetting);
  return (
    <StackBottomSheet>
      <IndicatorSettingBottomView
        indicatorSetting={setting}
        selectInterval={Interval.hour_4}
        isVisible={isVisible}
        hideAction={hide}
      />
    </StackBottomSheet>
  );
};

/**
 * Renders the same tree again with another visibility. The component stays mounted, so its draft
 * and refs survive between calls.
 */
let show: (isVisible: boolean) => void;

beforeEach(async () => {
  hide.mockClear();
  startApp();
  // Waits until the stored chart settings have loaded.
  await settle();
  // `sub1` has no control in the sheet. Setting it here lets the tests prove that confirming
  // doesn't lose it.
  changeIndicatorSetting({ ...defaultIndicatorSetting, sub1: Indicator.rsi });
  const { rerender } = render(<Sheet isVisible={false} />, { wrapper: InApp });
  show = (isVisible) => rerender(<Sheet isVisible={isVisible} />);
  show(true);
  await act(settle);
});

const tap = (text: string) => fireEvent.click(screen.getByText(text));

it('applies changes only when they are confirmed, and discards cancelled ones', async () => {
  tap('BOLL');
  tap('MACD');
  tap('button_cancel');
  expect(hide).toHaveBeenCalled();
  expect(setting.main).toBe(Indicator.ma);
  show(false);
  show(true);
  await act(settle);
  // Confirms without a new tap. Had the cancelled draft survived the reopening, BOLL and MACD
  // would be saved now.
  tap('button_confirm');
  expect(setting).toEqual({ ...defaultIndicatorSetting, sub1: Indicator.rsi });
});

// MA is selected at first, so tapping it leaves no main indicator. WR replaces KDJ because `sub2`
// holds a single indicator.
it('deselects an indicator at a second tap, and keeps settings that the sheet doesn’t show', () => {
  tap('MA');
  tap('KDJ');
  tap('WR');
  tap('button_confirm');
  expect(setting).toEqual({
    ...defaultIndicatorSetting,
    main: Indicator.none,
    sub1: Indicator.rsi,
    sub2: Indicator.wr,
  });
});

it('leaves the back key to a sheet above it, even if it renders again', () => {
  const closeSheet = vi.fn(() => true);
  const sheet = BackHandler.addEventListener('hardwareBackPress', closeSheet);
  // Renders again while already visible. If that registered the sheet's back handler anew, it
  // would come ahead of `closeSheet` and take the key.
  show(true);
  act(() => void pressBack());
  expect(closeSheet).toHaveBeenCalledOnce();
  expect(hide).not.toHaveBeenCalled();

  // With the upper handler gone, the key reaches the settings sheet, whose drawer closes and
  // reports it through `hide`.
  sheet.remove();
  act(() => void pressBack());
  expect(hide).toHaveBeenCalled();
});

it('accepts only whole numbers from 1 to 999 as parameters', () => {
  const confirm = vi.fn();
  render(
    <MainIndicatorView
      indicatorType={Indicator.ema}
      values={[5, 10, 20]}
      onReset={() => {}}
      onConfirm={confirm}
    />,
    { wrapper: InApp },
  );
  const type = (label: string, value: string) =>
    fireEvent.change(screen.getByLabelText(label), { target: { value } });
  // The settings sheet from `beforeEach` is still on screen with its own confirm button. The
  // editor was rendered later, so its button is the last one.
  const press = () => fireEvent.click(screen.getAllByText('button_confirm').at(-1) as HTMLElement);
  // Leading zeros are dropped, so "007" becomes 7, and "12,7" is cut to 12. "1000" is too high and
  // blocks the confirmation until it's changed to 999.
  type('EMA1', '007');
  type('EMA2', '12,7');
  type('EMA3', '1000');
  // Serves as an assertion: `getByText` throws unless exactly one element matches, so just one
  // field may show the error.
  screen.getByText('kline_indicator_input_error');
  press();
  expect(confirm).not.toHaveBeenCalled();
  type('EMA3', '999');
  press();
  expect(confirm).toHaveBeenCalledWith(Indicator.ema, [7, 12, 999]);
});
